// The map's side of the older offers. A request for a pack only notes itself: the packs that the player sees
// come from PromotionSystem.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Purchases.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"
#include "engine/routine/Timers.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "services/analytics/UAConversionDataMng.h"
#include "services/platform/QAppLinkManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

namespace {

// Passed both as the pack and as the forced pack by TryOpenRecommendPackNoAdsOffer, but as the
// pack alone by ShowCustomPacksFollowRulesAtWM.
constexpr int kNoAdsPack = 6;
constexpr int kNoForcedPack = -1;

bool IsMapGuarded() {
    return !ControlMapView::TakesClicks() || QTutorialManager::isTutorialPlay();
}

}  // namespace

// A negative curPromo means that there is no promo to look up. promosCof then keeps what it held
// before; it is not cleared.
void ControlMapView::LoadPromoPackageBinary() {
    if (User().curPromo() >= 0)
        promosCof = Tables().configRecommend_Starter()->GetConfigById(User().curPromo());
}

void ControlMapView::ReloadPromoPackageBinary() {
    // Refreshes an entry that was loaded earlier. While promosCof is empty this does nothing, so
    // the first load has to come from LoadPromoPackageBinary.
    if (promosCof) LoadPromoPackageBinary();
}

// --- Requests ---------------------------------------------------------------------------------------------

void ControlMapView::TryOpenRecommendPackNoAdsOffer() {
    TryOpenPromoPackDialog(RecommendPackMng::TYPE::PERMANENT, kNoAdsPack, kNoAdsPack,
                           POPUP_NAME::TARGETOFFERPACK);
}

/// Nothing waits here: the queue of popups has its own delays.
void ControlMapView::TryOpenPromoPackDialog(RecommendPackMng::TYPE type, int /*pack*/, int forcedPack,
                                            POPUP_NAME /*name*/) {
    constexpr float kSecondsToRepeat = 30;
    // The same promo within 30 seconds counts as a repeat: after a request noted at 100, one at
    // 120 is a repeat, while one at 130 is not, since 30 < 30 is false.
    const bool isRepeated =
        User().curPromo() == lastpromo && clock().realTime() - lasttimepromoopen < kSecondsToRepeat;
    const bool isQueued = PopupController::Instance()->HavePopup(POPUP_NAME::PROMOTIONPACK);
    // The filter applies to starter packs without a forced pack; other requests pass even when
    // repeated. A refused request returns before the time is written, so it does not lengthen the
    // 30 seconds.
    if (type == RecommendPackMng::TYPE::STARTER && forcedPack == kNoForcedPack && (isQueued || isRepeated))
        return;
    lasttimepromoopen = clock().realTime();
    lastpromo = User().curPromo();
}

// The number of earlier visits picks the limit: 0 takes the login limit, 1 the limit of the first
// return, and 2 or more the last one. The counter is raised at the end because the limit must be
// chosen from its old value.
void ControlMapView::ShowCustomPackAtWorldmap() {
    using enum POPUP_NAME;
    const int limit = visitWorldmapCounter == 0   ? ServerConfigManager::maxPacksAtLogin()
                      : visitWorldmapCounter == 1 ? ServerConfigManager::maxPacksIn1stBackToWorldmap()
                                                  : ServerConfigManager::maxPacskIn2ndBackToWorldmap();
    ShowCustomPacksFollowRulesAtWM(limit, {EVENTPACK, TARGETOFFERPACK, PROMOTIONPACK, STARTERPACK});
    // The callback captures nothing of this view, so it does not depend on the map still being
    // there a second later.
    after(system, seconds(1), [] { QAppLinkManager::instance()->UpdateWaitingListen(); });
    visitWorldmapCounter += 1;
}

// Treats maxPackToShow as a budget. With a limit of 3, a free user with the priority flag spends 1
// on the no-ads pack, one popup counted from packCollection spends another, and 1 random pack is
// left to request.
void ControlMapView::ShowCustomPacksFollowRulesAtWM(int maxPackToShow,
                                                    const List<POPUP_NAME>& packCollection) {
    constexpr RecommendPackMng::TYPE kPermanent = RecommendPackMng::TYPE::PERMANENT;
    if (system->segments.IsFreeUser() &&
        UAConversionDataMng::Instance().IsRequestPrioritySkipAdOfferPackage()) {
        TryOpenPromoPackDialog(kPermanent, kNoAdsPack, kNoForcedPack, POPUP_NAME::EVENTPACK);
        maxPackToShow -= 1;
    }
    maxPackToShow -= PopupController::Instance()->CountMultiPopup(packCollection);
    // These requests are PERMANENT, so the repeat check lets them through and each one renews the
    // noted time and promo.
    for (const int pack : GetRandomPermanentPackId(maxPackToShow))
        TryOpenPromoPackDialog(kPermanent, pack, kNoForcedPack, POPUP_NAME::UNKNOWN);
}

// Draws without repetition from the permanent packs that may be offered. The result has `length`
// entries even when there are fewer candidates; the slots left over keep their fill value.
List<int> ControlMapView::GetRandomPermanentPackId(int length) {
    List<int> candidates;
    const auto offers = Tables().configRecommend_Permanent();
    for (int i = 0; i < offers->GetNumOfPromos(); ++i) {
        const auto pack = Tables().configRecommendPack_Permanent()->GetPack(offers->GetIDbyIndex(i));
        // An offer may have no pack. Packs with a negative purchaseId or one in the skip list stay
        // out of the draw.
        if (pack && pack->purchaseId >= 0 &&
            std::ranges::count(QDefine::s_skipPacksByPurchaseId, pack->purchaseId) == 0)
            candidates.add(pack->index);
    }
    List<int> chosen = List<int>::filled(length);
    for (int i = 0; i < length && !candidates.empty(); ++i) {
        // Relies on range leaving out its upper end: with 3 candidates the valid indexes are 0 to
        // 2.
        const int drawn = gameRandom().range(0, candidates.size());
        chosen[i] = candidates[drawn];
        // Removing the drawn pack is what prevents duplicates, and it lets the loop end early once
        // the candidates run out.
        candidates.removeAt(drawn);
    }
    return chosen;
}

// --- Events and the street vendor -------------------------------------------------------------------------

void ControlMapView::CallOpenEventPacks() {
    if (isAfterLoading) hasShownSpecialJourneyPack = hasShownBattlePassPack = false;
}

// Schedules the vendor at most once while isPopupStreetVendorScheduled is set. The packs must be
// computed before their availability is asked, and the battle counter is reset only after a pack
// was found, so a visit without packs leaves the count as it was.
void ControlMapView::OpenStreetVendorOffers() {
    if (!StreetVendorMng::IsEventSVAvailable() || !StreetVendorMng::IsValidPlayingBattleInterval() ||
        isPopupStreetVendorScheduled)
        return;
    StreetVendorMng::ComputeToGetAvailableSVPacks();
    if (!StreetVendorMng::IsStreetVendorPackageAvailable()) return;
    StreetVendorMng::ResetPlayingBattleCounter();
    isPopupStreetVendorScheduled = true;
}

/// The offer is over for who has the skins of both of its packs.
void ControlMapView::CheckValidSpecialOfferForm2() {
    const auto offers = Tables().Held<ConfigRecommend>("configRecommend_SpecialOffersForm2");
    const auto packs = Tables().Held<ConfigRecommendPack>("configRecommendPack_SpecialOffersForm2");
    const auto items = Tables().Held<ConfigRecommendPackItem>("configRecommendPackItem_SpecialOffersForm2");
    // Turned into 0 or 1 so that the answers can be added up below.
    const auto owned = [&](int offer) {
        return int(system->purchases.IsOfferSkinExistFromUserStock(offer, *offers, *packs, *items));
    };
    // A reference, so each step writes straight into the feature state. The result is 0 without
    // the first skin, even if the second is owned, 1 with the first alone, and 2 with both, which
    // ends the offer.
    int& current = system->features.specialOfferForm2CurrentId;
    current = owned(0);
    if (current > 0) current += owned(1);
    if (current > 1) ServerConfigManager::Offers().hasSpecialOfferForm2FromServer = false;
}

bool ControlMapView::HasRecommendPack() {
    return RecommendPackMng::GetStarterAndSpeicalOffer().empty();
}

// --- The button of the first purchase ---------------------------------------------------------------------

void ControlMapView::HideFirstPurchasePackBtn() {
    // Turned by 90 degrees about x, the button is seen from its edge and so disappears while its
    // object stays active. TryOpenFirstPurchaseDialog undoes both the turn and the lock.
    constexpr float kEdgeOn = 90;
    if (!firstPurchaseBtn) return;
    firstPurchaseBtn->interactable = false;
    firstPurchaseBtn->object().setLocalEulerAngles({kEdgeOn, 0, 0});
}

// Brings the button back once the map is free. The handle is copied before the first wait, and
// from then on the routine uses no member of the view.
Routine ControlMapView::TryOpenFirstPurchaseDialog(float waitTime) {
    constexpr float kSecondsToRetry = 0.1f;
    const Handle<engine::Button> button = firstPurchaseBtn;
    co_await seconds(waitTime);
    // Asks again every 0.1 seconds until clicks are taken, no tutorial runs and the game is in the
    // map state, all at the same moment.
    while (IsMapGuarded() || QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP)
        co_await seconds(kSecondsToRetry);
    // The button may have been destroyed during the waits, so it is checked here and not at the
    // start.
    if (!button) co_return;
    button->interactable = true;
    button->object().setLocalEulerAngles({});
}

}  // namespace QProject
