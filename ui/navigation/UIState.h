/*
 * Declares one object that gathers the display data of the screens, with a separately allocated
 * record for each subject. The records are only named here, so including this header does not pull
 * in their definitions; code that touches a record's fields includes that record's own header.
 * Data comes in through the Update methods or by writing to a record directly, and View hands the
 * whole state to a screen's Render. Because the records are reached through shared pointers,
 * copying the state with its copy constructor does not separate them, and Clone is there for that.
 */
#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
}

namespace QProject {

// Names are enough for the pointers below. Making or copying a record needs the full type, which
// is left to the source file.
struct BattlePreparationData;
struct DroneShopData;
struct LevelUpData;
struct LoadingData;
struct MessagePopupData;
struct MissionInfoData;
struct PassRuleData;
struct PiggyBankData;
struct PopupConfirmReceiveGiftData;
struct PopupConvertModuleData;
struct PopupDailyRewardsData;
struct PopupEquippedData;
struct PopupExchangeModuleData;
struct PopupExchangeTechData;
struct PopupFeatQuestData;
struct PopupGachaInfoData;
struct PopupIncreasePowerData;
struct PopupInfoData;
struct PopupLegacyCollectionData;
struct PopupNotEnoughModuleData;
struct PopupPiggyBankData;
struct PopupPromotionPacksData;
struct PopupReceiveWeaponData;
struct PopupRewardReceivedData;
struct PopupTechInfoData;
struct PopupUnlockGunData;
struct PromoteSystemShopData;
struct PurchasePassData;
struct TechInventoryData;
struct WeaponShopData;
struct WeaponSkinData;
struct WorldMapData;
// With the underlying type given, these enums can be passed by value before their values are
// known. The type has to match the one in the full definition.
enum class EventID : std::int32_t;
enum class MissionType : std::int32_t;

/// What the screens show. Whoever opens a screen first fills its record here; the screen reads it whenever it
/// renders. Each record has a header of its own in `ui/navigation/state/`.
class UIState {
public:
    // Leaves no record pointer null, which the Update methods rely on.
    UIState();
    // The copy has its own records, so updating it leaves this state alone. Addresses of the
    // player's maps inside the records are still shared.
    Shared<UIState> Clone() const;

    // Where a field has the name of its type, the type is written with its namespace, because the
    // field hides the plain name within the class. A new field must also be entered in
    // ForEachRecord.
    Shared<QProject::LoadingData> LoadingData;
    Shared<QProject::WeaponShopData> WeaponShopData;
    Shared<WorldMapData> WMViewData;
    Shared<QProject::BattlePreparationData> BattlePreparationData;
    Shared<QProject::PopupEquippedData> PopupEquippedData;
    Shared<QProject::PopupInfoData> PopupInfoData;
    Shared<QProject::PopupUnlockGunData> PopupUnlockGunData;
    Shared<QProject::PopupFeatQuestData> PopupFeatQuestData;
    Shared<QProject::MessagePopupData> MessagePopupData;
    Shared<QProject::WeaponSkinData> WeaponSkinData;
    Shared<QProject::DroneShopData> DroneShopData;
    Shared<QProject::PopupDailyRewardsData> PopupDailyRewardsData;
    Shared<QProject::PopupConfirmReceiveGiftData> PopupConfirmReceiveGiftData;
    Shared<PopupPiggyBankData> PopupBiggyBankData;
    Shared<LevelUpData> LevelData;
    Shared<QProject::MissionInfoData> MissionInfoData;
    Shared<PiggyBankData> piggyBankData;
    Shared<PromoteSystemShopData> promoteSystemShopData;
    Shared<PopupExchangeModuleData> popupExchangeModuleData;
    Shared<PopupNotEnoughModuleData> popupNotEnoughModuleData;
    Shared<PopupConvertModuleData> popupConvertModuleData;
    Shared<PopupExchangeTechData> popupExchangeTechData;
    Shared<TechInventoryData> techInventoryViewData;
    Shared<PopupTechInfoData> popupTechInfoData;
    Shared<PopupGachaInfoData> popupGachaInfoData;
    Shared<PopupRewardReceivedData> popupRewardRecieveData;
    Shared<PopupLegacyCollectionData> popupLegacyCollection;
    Shared<PopupPromotionPacksData> popupPromotionPacksData;
    Shared<PurchasePassData> purchasePassViewData;
    Shared<PassRuleData> passRuleData;
    Shared<QProject::PopupReceiveWeaponData> PopupReceiveWeaponData;
    Shared<QProject::PopupIncreasePowerData> PopupIncreasePowerData;

    // --- From the player's data ---------------------------------------------------------------------------

    void Init();
    /// A gun of -1 keeps the selection, at first the gun in the player's first slot.
    void UpdateWeaponShopData(int selectWp = -1, bool showChallengeModeIntro = false);
    // Changes the flag alone. Call it after UpdateWeaponShopData, which overwrites the flag each
    // time.
    void UpdateWeaponShopShowChallengeMode(bool show);
    // Init does not include this one, so the map's record needs a call of its own.
    void UpdateWorldMapViewData();
    void UpdateBattlePreparationData();
    // Collects the configs of the equipped items afresh on each call, so it has to run again after
    // the equipment changes.
    void UpdatePopupEquipment(int itemIdChangeTo);
    void UpdateMissionInfoData(MissionType type, int markid);
    void UpdateLevelData();

    // --- From whoever opens the screen --------------------------------------------------------------------

    void UpdatePromoteSystemShopData(int curTab);
    void UpdatePopupExchangeModuleData(int itemid, int amount);
    void UpdatePopupNotEnoughModuleData(int itemid, int moreFragment);
    void UpdatePopupConvertModuleData(int itemid);
    void UpdatePopupExchangeTechData(int techid, int techrare, int techlevel);
    void UpdatePopupTechInfoData(int techid, int techrare);
    void UpdateTechInventoryViewData(int gunid, int gunlevel, int techslot, int techselectedid);
    void UpdatePopupGachaInfoData(std::string boxname);
    // The action is stored, not run, so whatever it refers to must still be there when it is
    // called.
    void UpdatePurchasePassViewData(EventID eventid, std::function<void()> buyPass_SuccessAction);
    void UpdatePassRuleData(int eventId);
    void UpdatePopupLegacyCollection(std::string title, List<int> skinids);
    void UpdatePopupFeatQuest(const Vector3& pos, std::int16_t featid);
    void UpdatePopupInfoData(int popupType, std::string title, std::function<void()> okAction);
    void UpdatePopupUnlockGunData(int gunid, std::string title);
    void UpdateWeaponSkinData(std::string picname, int skinid);
    void UpdatePiggyBankData(Handle<SceneObject> btnOnWM);
    void UpdateIncreasePowerData(std::string message, double powerPlayer, double powerRequire);

private:
    // The body is in the source file, so the template can be used only there.
    template <class Use>
    static void ForEachRecord(UIState& state, Use use);
};

}  // namespace QProject
