/*
 * Runs the street vendor's event within a session: it loads the rules and the player's state,
 * checks the announced event against the rules and chooses the packs to show. SetEventInfo has to
 * come before ValidateAllConditions, which compares the announced code and only on a match goes on
 * to the packs. These are grouped by type in allAvailablePacks and then looked up in the
 * recommendation tables to give showedPacks. The dialog's pictures take a separate path, through a
 * routine that waits for a download.
 */
#include "meta/offers/vendor/StreetVendorMng.h"

#include <algorithm>
#include <utility>

#include "config/offers/ConfigRecommend.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/Segments.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/AtlasImage.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

StreetVendorMng& StreetVendorMng::Instance() {
    return sessionState<StreetVendorMng>();
}

StreetVendorMng::StreetVendorMng() {
    LoadDefaultConfig();
    LoadUserData();
}

// --- The event --------------------------------------------------------------------------------------------

void StreetVendorMng::LoadDefaultConfig() {
    const Handle<TextAsset> rules = load<TextAsset>("Config/Recommend/StreetVendor/streetVendorRules");
    // Without the asset the empty text leaves the configuration at its defaults, with no packs and
    // event code 0.
    streetVendorCf = StreetVendorConfig(rules ? rules->text() : "");
}

void StreetVendorMng::LoadUserData(const std::string& rawData) {
    if (rawData.empty()) return streetVendorUserData.LoadDataLocal();
    streetVendorUserData.LoadData(rawData);
    // Data handed in later may belong to another event, so it is checked against the current code.
    // Before the event is available this is left to ValidateEvent.
    if (isEventAvailable) streetVendorUserData.CheckToInitNewEvent(GetEventCode());
}

void StreetVendorMng::SetEventInfo(const std::string& endEventTime, int eventCode) {
    // Parsing comes first: if it throws, neither the end nor the code has changed.
    endStreetVendorEvent = Date::parseExact(endEventTime, "dd/MM/yyyy HH:mm:ss");
    iEventCodeNumberSession = eventCode;
}

std::int64_t StreetVendorMng::GetEndEventTime() const {
    if (!endStreetVendorEvent.isSet()) return 0;
    // The announced text names no time zone, so it is taken as local time and converted with the
    // device's zone.
    return endStreetVendorEvent.as(DateKind::Local).toFileTime(clock().zone());
}

void StreetVendorMng::ValidateAllConditions() {
    // The order matters: the second call does nothing unless the first has set isEventAvailable.
    Instance().ValidateEvent();
    Instance().ParseAndReplaceNewIap();
}

void StreetVendorMng::ValidateEvent() {
    // Until an event is announced the session's code is -1, which doesn't match the default rules'
    // code 0. Nothing in this class resets isEventAvailable afterwards; the end of the event is
    // enforced by IsEventSVAvailable.
    if (!streetVendorCf.IsValidEventCode(iEventCodeNumberSession)) return;
    isEventAvailable = true;
    streetVendorUserData.CheckToInitNewEvent(iEventCodeNumberSession);
    streetVendorUserData.SaveDataLocal();
}

void StreetVendorMng::ParseAndReplaceNewIap() {
    if (isEventAvailable) ComputeToGetAvailableSVPacks();
}

bool StreetVendorMng::IsEventSVAvailable() {
    // An event without an end time yields 0 here and so counts as over.
    return Instance().isEventAvailable && ServerConfigManager::lServerTime() < Instance().GetEndEventTime();
}

// --- His packs --------------------------------------------------------------------------------------------

void StreetVendorMng::ComputeToGetAvailableSVPacks() {
    StreetVendorMng& vendor = Instance();
    QSystem& system = *QSystem::instance();
    // The packs are rebuilt from nothing on each call, so those bought since the last one drop
    // out.
    vendor.allAvailablePacks.clear();
    for (const int id : vendor.streetVendorCf.GetAllValidPacks(system.segments.InstallDay(),
                                                               system.missions.GetHighestMissionID(),
                                                               enumName(vendor.GetUserLTV()))) {
        // The id was just taken from the same configuration, so the lookup can't return null.
        const StreetVendorConfigItem& item = *vendor.streetVendorCf.GetItemDetail(id);
        if (!vendor.streetVendorUserData.IsPurchaseIdxBought(item.iOldPurchaseId)) vendor.Offer(item);
    }
    // Set only after the loop, so that the whole first pass feeds listIAPAvailable. Later passes
    // rebuild the packs but leave that list as it is.
    vendor.isInitListIAPAvailable = true;

    vendor.showedPacks.clear();
    for (const StreetVendorPack& packs : vendor.allAvailablePacks) {
        const auto table =
            RecommendPackMng::GetConfigRecommendSet(RecommendPackMng::TYPE(packs.iPackType)).packs;
        // A type without a table is skipped; its packs stay in allAvailablePacks but aren't shown.
        if (table) vendor.showedPacks.addRange(table->GetListPacks(packs.aPackPurchaseIds, packs.iPackType));
    }
}

void StreetVendorMng::Offer(const StreetVendorConfigItem& item) {
    // There is one entry per type: products 11 and 14, both of type 2, end up as {2, {11, 14}}.
    auto packs = std::ranges::find(allAvailablePacks, item.iPackType, &StreetVendorPack::iPackType);
    if (packs == allAvailablePacks.end()) {
        allAvailablePacks.add({item.iPackType, {item.iOldPurchaseId}});
    } else {
        (*packs).PushPack(item.iOldPurchaseId);
    }
    if (!isInitListIAPAvailable) Replace(item);
}

/// Of several products for one pack the dearest stays.
void StreetVendorMng::Replace(const StreetVendorConfigItem& item) {
    const float price = item.ConvertCurrentPriceToNumber();
    for (IAPReplace& product : listIAPAvailable) {
        if (product.idx != item.iOldPurchaseId) continue;
        // With 4.99 stored, an offer at 9.99 takes its place and one at 4.99 does not. A price
        // that can't be read counts as 0 and so never displaces another.
        if (price > product.crtPrice) product = {product.idx, item.sNewSku, price};
        return;
    }
    listIAPAvailable.add({item.iOldPurchaseId, item.sNewSku, price});
}

// Records and stores the purchase only. The pack stays in showedPacks until
// ComputeToGetAvailableSVPacks runs again.
void StreetVendorMng::SetBoughtPack(int purchaseId) {
    streetVendorUserData.PushPurchaseIdxToListBought(purchaseId);
    streetVendorUserData.SaveDataLocal();
}

const StreetVendorConfigItem* StreetVendorMng::GetSVItemDetailFromAvailablePacks(int purchaseId,
                                                                                 std::string_view sku) const {
    // A pack that isn't shown now gives null even if the rules contain it; so does a product id
    // that doesn't match.
    const bool isShown =
        std::ranges::any_of(showedPacks, [&](const auto& pack) { return pack->purchaseId == purchaseId; });
    return isShown ? GetSVItemDetail(purchaseId, sku) : nullptr;
}

// --- The pictures of his dialog ---------------------------------------------------------------------------

void StreetVendorMng::RequestLoadAtlas() {
    if (!isAtlasLoaded) QSystem::instance()->start(LoadAtlas());
}

Routine StreetVendorMng::LoadAtlas() {
    constexpr float kSecondsToWait = 3;
    const std::string file = "StreetVendorUI.qvobj", name = "StreetVendorUI";
    co_await seconds(kSecondsToWait);
    co_await DownloadManager::WaitDownload(file);
    streetVendorBundle = DownloadManager::GetWWW(file);
    // isAtlasLoaded is still false here, so a later request tries the download again.
    if (!streetVendorBundle) co_return;
    const Handle<SceneObject> holder = streetVendorBundle->load<SceneObject>(name);
    const Handle<AtlasImage> image = holder ? holder->component<AtlasImage>() : nullptr;
    if (image) atlas = image->atlas;
    // Reached once the bundle is there, with or without an atlas in it; it isn't requested again
    // until UnloadAtlas.
    isAtlasLoaded = true;
}

void StreetVendorMng::UnloadAtlas() {
    // Closing the bundle also unloads what came from it, so the atlas handle is dropped too.
    // Clearing the flag lets RequestLoadAtlas start over.
    if (streetVendorBundle) bundles().close(streetVendorBundle, Bundles::Loaded::Unload);
    streetVendorBundle = nullptr;
    atlas = nullptr;
    isAtlasLoaded = false;
}

}  // namespace QProject
