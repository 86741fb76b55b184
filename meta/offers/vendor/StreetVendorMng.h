#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/routine/Routine.h"
#include "meta/offers/vendor/StreetVendorConfig.h"
#include "meta/offers/vendor/StreetVendorUserData.h"

namespace engine {
class Bundle;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

struct RecommendPackRecord;

/// Packs of one kind that the vendor has now, by the numbers of their products.
struct StreetVendorPack {
    int iPackType = 0;  ///< a RecommendPackMng::TYPE
    List<int> aPackPurchaseIds;

    void PushPack(int purchaseId) {
        if (!aPackPurchaseIds.contains(purchaseId)) aPackPurchaseIds.add(purchaseId);
    }
    const List<int>& GetAllPackPurchaseIds() const { return aPackPurchaseIds; }
};

/// The street vendor, who comes by after some battles while an event lasts, and sells packs chosen for the
/// player. No server announces such an event any more, so he stays away.
class StreetVendorMng {
public:
    static StreetVendorMng& Instance();
    StreetVendorMng();  ///< reads the rules and the player's state

    // --- The event ----------------------------------------------------------------------------------------

    void LoadDefaultConfig();
    void LoadUserData(const std::string& rawData = {});  ///< the stored one when the text is empty
    std::string ToUserRawData() const { return streetVendorUserData.ToRawData(); }
    static void LoadFromRemoteConfig() {}
    /// "31/12/2026 23:59:59". Throws FormatError when it isn't such a text.
    void SetEventInfo(const std::string& endEventTime, int eventCode);
    std::int64_t GetEndEventTime() const;  ///< a file time; 0: it has none
    /// Once in a run: whether the announced event is the one that the rules describe.
    static void ValidateAllConditions();
    void ValidateEvent();
    void ParseAndReplaceNewIap();
    static bool IsEventSVAvailable();

    // --- His packs ----------------------------------------------------------------------------------------

    static void ComputeToGetAvailableSVPacks();
    static bool IsStreetVendorPackageAvailable() { return !Instance().showedPacks.empty(); }
    const List<Shared<RecommendPackRecord>>& GetAllPacks() const { return showedPacks; }
    void SetBoughtPack(int purchaseId);
    const StreetVendorConfigItem* GetSVItemDetail(int purchaseId, std::string_view sku) const {
        return streetVendorCf.GetItemDetail(purchaseId, sku);
    }
    const StreetVendorConfigItem* GetSVItemDetailFromAvailablePacks(int purchaseId,
                                                                    std::string_view sku) const;

    // --- Battles until he comes ---------------------------------------------------------------------------

    static void IncreasePlayingBattleCounter() { ++Instance().iPlayingBattleCounter; }
    static void ResetPlayingBattleCounter() { Instance().iPlayingBattleCounter = 0; }
    static bool IsValidPlayingBattleInterval() {
        return Instance().iPlayingBattleCounter >= Instance().GetIntervalMission();
    }

    int GetEventCode() const { return streetVendorCf.iEventCode; }
    const std::string& GetEventTitle() const { return streetVendorCf.sEvenTitle; }
    const std::string& GetEventTag() const { return streetVendorCf.sFlashSaleTag; }
    int GetIntervalMission() const { return streetVendorCf.iIntervalMission; }
    int GetBundleLogShowedDefine() const { return streetVendorCf.iLogBundleShowed; }
    User_LTVType GetUserLTV() const { return streetVendorUserData.eUserLtvType; }

    // --- The pictures of his dialog, which are downloaded -------------------------------------------------

    void RequestLoadAtlas();  ///< after a while, unless they are there
    void UnloadAtlas();
    Handle<SpriteAtlas> atlasStreetVendor() const { return atlas; }  ///< none before

    bool isEventAvailable = false;
    StreetVendorConfig streetVendorCf;
    StreetVendorUserData streetVendorUserData;
    List<IAPReplace> listIAPAvailable;  ///< for whatever sells the packs; made once in a run
    List<StreetVendorPack> allAvailablePacks;

private:
    void Offer(const StreetVendorConfigItem& item);
    void Replace(const StreetVendorConfigItem& item);
    Routine LoadAtlas();

    Date endStreetVendorEvent;
    int iEventCodeNumberSession = -1;  ///< as announced
    int iPlayingBattleCounter = 0;
    List<Shared<RecommendPackRecord>> showedPacks;
    bool isInitListIAPAvailable = false;
    bool isAtlasLoaded = false;
    Handle<SpriteAtlas> atlas;
    Handle<Bundle> streetVendorBundle;
};

}  // namespace QProject
