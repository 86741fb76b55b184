/*
 * Keeps what the caller says about an offer, answers the card's button and runs the light along
 * its edge. The InitInfo methods store values without touching a widget. A press is first checked
 * against lockstr and then sorted by purchaseIdOfBtn and crtType. The light is a loop between a
 * routine and the tween's end: OutlineMove starts the first leg, OnOutlineFinishMove starts the
 * second or ends the round, and outlinestep tells which leg is running.
 */
#include "meta/older/offers/cards/PromoPackObject.h"

#include <utility>

#include "config/offers/ConfigRecommend.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "meta/offers/piggy/PiggyBankUI.h"
#include "meta/older/offers/StreetVendorMng.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsController.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

// Takes the items from the row but leaves cofPack_temp, crtType and purchaseIdOfBtn as they are;
// the button depends on these.
void PromoPackObject::InitInfo(const Pack& pack, TYPE type, std::int64_t lifeTimeInTicks,
                               int fakePriceProduct, std::function<void()> buySuccess) {
    lifeTime = lifeTimeInTicks;
    purchaseId_fakePrice = fakePriceProduct;
    cbBuySuccess = std::move(buySuccess);
    cofItemPack_temp = ItemsOf(pack, type);
}

void PromoPackObject::InitInfoByStreetVendor(const Pack& pack, TYPE type) {
    InitInfo(pack, type);
    isSellingOnStreetVendor = true;
}

void PromoPackObject::BtnBuyPack() {
    constexpr int kTextNotice = 5178, kFreeForAnAd = -1;
    // A locked card shows its text and does nothing else. The tests below are independent of each
    // other, so a piggy bank on the street vendor both opens its purchase and is logged.
    if (!lockstr.empty())
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), lockstr,
                                 QMessageBox::Hide);
    if (purchaseIdOfBtn == kFreeForAnAd) WatchAd();
    // Two of the piggy banks' products had a button of their own.
    if (purchaseIdOfBtn >= 0 && purchaseIdOfBtn != 37 && purchaseIdOfBtn != 38 && crtType == TYPE::PIGGYBANK)
        PiggyBankUI::PurchasePiggy();
    if (isSellingOnStreetVendor)
        log::info(
            format("Street vendor {0}: a pack was pressed", StreetVendorMng::Instance().GetEventCode()));
}

void PromoPackObject::WatchAd() {
    constexpr SEGMENT_ID kPlace = SEGMENT_ID::START_GAME;
    if (!cofPack_temp) return;
    QSystem& system = *QSystem::instance();
    // Stored before either branch, because for subscribers the reward's completion is called at
    // once, without a video.
    system.features.freeOfferPackId = cofPack_temp->index;
    if (system.IsSubscriptionAdsOffer()) {
        AdsCallbacks::OnRewardedVideoAdsCompleted(kPlace);
        AdsController::IncreaseClaimRewardAdsCounter(kPlace);
    } else {
        AdsController::ShowRewardedVideoAds(kPlace);
    }
    system.features.startGameOfferPackIdx = cofPack_temp->index;
}

// --- The light along the edge -----------------------------------------------------------------------------

namespace {
constexpr float kOutlineSpeed = 200, kOutlineRest = 3;
}

// Returns immediately; the delay passes inside the routine.
void PromoPackObject::StartOutlineMove(float delay) {
    start(OutlineMove(delay));
}

Routine PromoPackObject::OutlineMove(float delay) {
    co_await seconds(delay);
    PlayOutlineEff();
    MoveOutline(tweenpos1, tweenpos2, kOutlineSpeed);
    outlinestep = 0;
}

void PromoPackObject::MoveOutline(const Vector3& from, const Vector3& to, float speed) {
    // The ends and the duration have to be set before the tween is reset and played. At a speed of
    // 200 a leg of 400 units takes 2 seconds, so legs of different lengths look equally fast; the
    // speed must not be 0.
    TweenOutline->from = {from.x, from.y, from.z, 0};
    TweenOutline->to = {to.x, to.y, to.z, 0};
    TweenOutline->duration = distance(from, to) / speed;
    TweenOutline->reset();
    TweenOutline->setEnabled(true);
    TweenOutline->playForward();
}

void PromoPackObject::OnOutlineFinishMove() {
    // Step 0 means the first leg has ended, so the light goes on from tweenpos2 to tweenpos3.
    // After the second leg the sparks stop, and the next round starts 3 seconds later with step 0
    // again.
    if (outlinestep == 0) {
        MoveOutline(tweenpos2, tweenpos3, kOutlineSpeed);
        outlinestep = 1;
    } else {
        StopOutlineEff();
        StartOutlineMove(kOutlineRest);
    }
}

void PromoPackObject::StopOutlineEff() {
    for (const auto& sparks : TweenOutline->object().componentsBelow<ParticleSystem>()) sparks->stop();
}

void PromoPackObject::PlayOutlineEff() {
    for (const auto& sparks : TweenOutline->object().componentsBelow<ParticleSystem>()) sparks->play();
}

Routine PromoPackObject::LoopPlayxValueEffect() {
    constexpr float kRest = 7;
    if (!xvaluegroup) co_return;
    // Collected once before the loop, so animations added to the badge later aren't played. The
    // first play comes after a full rest of 7 seconds.
    const auto animations = xvaluegroup->componentsBelow<ClipPlayer>();
    if (animations.empty()) co_await nextFrame();
    for (;;) {
        co_await seconds(kRest);
        for (const Handle<ClipPlayer>& animation : animations) animation->play();
    }
}

DESCRIBE(PromoPackObject, PackCard) {
    FIELDS(TweenOutline, tweenpos1, tweenpos2, tweenpos3, xvaluegroup, lockstr);
    OPERATIONS(BtnBuyPack, OnOutlineFinishMove);
}
DESCRIBE(ProgressionPackPromoItem, Component) {}

}  // namespace QProject
