/*
 * Keeps what an older pack's card is given and answers its button. A lock text ends the press at
 * once; otherwise the pack that is free for an ad starts one, and a card of the street vendor is
 * logged.
 */
#include "meta/older/cards/PromoPackObject.h"

#include "config/offers/ConfigRecommend.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsController.h"

namespace QProject {

void PromoPackObject::InitInfo(const Shared<Pack>& /*pack*/, const Items& items, TYPE /*type*/,
                               const Offer& terms) {
    // The pack itself isn't stored by this overload, and WatchAd does nothing while cofPack_temp
    // is empty.
    offer = terms;
    cofItemPack_temp = items;
}

void PromoPackObject::InitInfoByStreetVendor(const Shared<Pack>& pack, TYPE type) {
    InitInfo(pack, type);
    isSellingOnStreetVendor = true;
}

void PromoPackObject::BtnBuyPack() {
    if (!lockstr.empty()) return Tell(lockstr);
    if (purchaseIdOfBtn == kFreeForAnAd) WatchAd();
    if (isSellingOnStreetVendor)
        log::info(
            format("Street vendor {0}: a pack was pressed", StreetVendorMng::Instance().GetEventCode()));
}

void PromoPackObject::WatchAd() {
    constexpr SEGMENT_ID kPlace = SEGMENT_ID::START_GAME;
    if (!cofPack_temp) return;
    QSystem& system = *QSystem::instance();
    // Noted before the ad, since the branch for subscribers calls the reward's callback at once.
    system.features.freeOfferPackId = cofPack_temp->index;
    // Subscribers skip the video, so its completion and the count of claimed rewards are reported
    // by hand.
    if (system.adFree.IsSubscriptionAdsOffer()) {
        AdsCallbacks::OnRewardedVideoAdsCompleted(kPlace);
        AdsController::IncreaseClaimRewardAdsCounter(kPlace);
    } else {
        AdsController::ShowRewardedVideoAds(kPlace);
    }
    system.features.startGameOfferPackIdx = cofPack_temp->index;
}

DESCRIBE(PromoPackObject, PackCard) {
    OPERATIONS(BtnBuyPack);
}
DESCRIBE(ProgressionPackPromoItem, Component) {}

}  // namespace QProject
