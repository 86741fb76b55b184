/*
 * The main screen of the gacha event: it shows level, prices and remaining time, sells boxes and
 * animates the way to the next level. A purchase notes the old level and progress, pays, draws and
 * saves, then hands over to ELO_GachaBoxClaimRewardView. When that screen is done it calls
 * PlayAnimIncreaseProgress, which waits until this one is free and then plays the gain from the
 * noted values. Rewards still in the cache when the screen is shown open the box again.
 */
#include "meta/liveops/gachabox/ELO_GachaBoxView.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/gachabox/ELO_GachaBoxClaimRewardView.h"
#include "meta/liveops/gachabox/ELO_GachaBoxRewardInfo.h"
#include "net/RealTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using Boxes = ELOGachaBoxController;

constexpr int kTextLevel = 102207;
constexpr float kTenBoxesDiscount = 0.9f;

int PriceOf(int boxes) {
    // Fewer than ten boxes cost the full price; from ten on GetPrice gets the factor 0.9.
    return Boxes::GetPrice(boxes, boxes < 10 ? 1 : kTenBoxesDiscount);
}

Shared<ConfigELOGachaBoxRate> Levels() {
    return EventLiveOpsController::CurConfig<ELOConfigGachaBox>()->ConfigELOGachaBoxRate;
}

int PointsOf(int level) {
    // The points that fill this level, used both as the end of the count and as the divisor of the
    // bar.
    return Levels()->GetConfigByLevel(level)->LevelUpPoint;
}

}  // namespace

void ELO_GachaBoxView::created() {
    View::created();
    sessionState<Run>().instance = this;
}

// --- What it shows ----------------------------------------------------------------------------------------

void ELO_GachaBoxView::Show() {
    View::Show();
    Init();
    const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord();
    txtTittle->setText(event ? QUtil::GetString(event->EventNameDes) : "");
    UpdateRemainTime();
    // Entries in the cache were paid for but not yet taken, so the player goes straight back to
    // the box.
    if (!Boxes::CachedRewards().empty()) ReopenBox();
}

void ELO_GachaBoxView::Init() {
    const auto data = EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
    // Checked before data is used below, as there may be no event to read a level from.
    if (!Boxes::HasEvent()) return;
    ShowLevel(data->Level, data->LevelProgress);
    txtPriceX1->setText(QUtil::GetStringFormatNum(PriceOf(1)));
    // The full price of ten, shown beside the discounted one that is really charged.
    txtPriceX10->setText(QUtil::GetStringFormatNum(Boxes::GetPrice(10, 1)));
    txtPriceX10Discount->setText(QUtil::GetStringFormatNum(PriceOf(10)));
}

void ELO_GachaBoxView::frame() {
    UpdateRemainTime();
}

void ELO_GachaBoxView::UpdateRemainTime() {
    constexpr std::int64_t kEndless = 365 * 24 * 3600;  // new players have an event without an end
    const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord();
    const std::int64_t left =
        event ? event->EventEndTimeStamp - RealTimeController::Instance()->RealTimestampSec() : kEndless;
    // Without an event, left equals kEndless and the text is empty. An event with 365 days or more
    // to go shows no clock either.
    txtTime->setText(left < kEndless ? QUtil::GetFormatClockFromSeconds(left) : "");
}

void ELO_GachaBoxView::ShowLevel(int level, int progress) {
    txtLevel->setText(format("{0} {1}", QUtil::GetString(kTextLevel), level));
    // Both sides are cast so that the division keeps its fraction: 30 of 120 points fill a quarter
    // of the bar.
    imgLevelProgress->setFillAmount(float(progress) / float(PointsOf(level)));
    ShowProgress(level, progress);
}

void ELO_GachaBoxView::ShowProgress(int level, int progress) {
    const bool isHighest = level >= Levels()->GetMaxLevel();
    // At the highest level there is nothing to count towards, so the text is empty.
    txtLevelProgress->setText(isHighest ? "" : format("{0}/{1}", progress, PointsOf(level)));
}

// --- Opening boxes ----------------------------------------------------------------------------------------

void ELO_GachaBoxView::OnClickPlay(int boxes) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // The answer may come after the screen is gone, so the callback holds a handle and tests it.
    AskToSpendGold(PriceOf(boxes), [screen = Handle<ELO_GachaBoxView>(this), boxes] {
        if (screen) screen->OnOpenBox(boxes, PriceOf(boxes));
    });
}

void ELO_GachaBoxView::OnOpenBox(int boxes, int cost) {
    if (User().payMoney < cost || !Boxes::CachedRewards().empty()) return;  // a second touch
    // Tested before any gold is taken, so a draw that can't be made costs nothing.
    if (!Boxes::CanDraw()) return log::error("The gacha event lacks rewards that its odds promise.");
    const auto data = EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
    // Noted before Open runs, as FillProgress needs the state from before the purchase to start
    // from.
    cacheProgressPlayAnim = data->LevelProgress;
    cacheLevelPlayAnim = data->Level;
    {
        // Payment, draw and save share the scope of this object, which ends before the claim
        // screen opens.
        const OneSave oneSave;
        QSystem::instance()->money.AddPayMoney(-cost, TradeFeature::ELO_GachaBoxGunSkin);
        // Has to precede ShowBox, because the claim screen reads the rewards set here.
        Boxes::SetReward(Boxes::Open(boxes));
        EventLiveOpsController::Save();
    }
    ELO_GachaBoxClaimRewardView::ShowBox();
    AppsflyerEventTracking::TrackGetGachaBoxReward(data->CountOpenBox, cost, "");
    Init();
}

void ELO_GachaBoxView::ReopenBox() {
    // Takes no gold and draws nothing: the rewards come from the cache as they were.
    Boxes::SetReward(Boxes::CachedRewards());
    ELO_GachaBoxClaimRewardView::ShowBox();
    Init();
}

// --- The way to the next level ----------------------------------------------------------------------------

void ELO_GachaBoxView::PlayAnimIncreaseProgress() {
    once(
        this, Moment::Frame, [] { return IsFreeScreen(kScreen); }, [this] { FillProgress(); });
}

Tween ELO_GachaBoxView::CountProgress(int level, int from, int to, float seconds) {
    return tweenBetween(this, from, to, seconds,
                        [this, level](int progress) { ShowProgress(level, progress); });
}

void ELO_GachaBoxView::FillProgress() {
    constexpr float kFill = 0.5f, kCount = 1, kShake = 0.2f, kShakeStrength = 0.75f;
    const auto data = EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
    if (!data || !cacheLevelPlayAnim || !cacheProgressPlayAnim) return;
    const int before = *cacheLevelPlayAnim, reached = data->Level;
    int progress = *cacheProgressPlayAnim;
    // Init has already written the new level after the purchase, so the display is set back to the
    // old one first.
    ShowLevel(before, progress);

    const Sequence steps(this);
    // One round for each level gained. From level 3 with 40 of 100 points to level 5 with 20, the
    // text counts 40 to 100, then 0 to the full points of level 4, and the part after the loop
    // counts 0 to 20.
    for (int level = before; level < reached; ++level) {
        steps.append(CountProgress(level, progress, PointsOf(level), kCount));
        // Runs beside the count but takes half as long, so the bar is full while the number is
        // still rising.
        steps.join(tweenFill(imgLevelProgress, 1, kFill));
        // The next level is captured by value, since the callback runs long after the loop has
        // moved on.
        steps.call([this, next = level + 1] {
            ShowLevel(next, 0);
            shakeScale(txtLevel->object(), Vector3::one() * kShakeStrength, kShake);
        });
        progress = 0;
    }
    // False when the progress stands exactly at the start of the reached level, which leaves no
    // last stretch to play.
    const bool goesOn = data->LevelProgress > progress;
    if (goesOn) {
        const float share = float(data->LevelProgress) / float(PointsOf(reached));
        steps.append(CountProgress(reached, progress, data->LevelProgress, kFill));
        steps.join(tweenFill(imgLevelProgress, share, kFill));
    }
    if (reached > before) {
        // The popup waits for the whole sequence and gets both levels, in the order
        // ELO_GachaBoxLevelUp reads them.
        steps.onComplete([before, reached] {
            GUIManager::ShowView("Popup_ELO_GachaBoxLevelUpView", Wrenkit::UI::With(before, reached));
        });
    }
    // Input is blocked as long as the steps last: two levels gained and a last stretch make 2 +
    // 0.5 seconds.
    BlockRayCast::Block(kCount * float(reached - before) + (goesOn ? kFill : 0));
    cacheLevelPlayAnim = reached;
    cacheProgressPlayAnim = progress;
}

// --- The other buttons ------------------------------------------------------------------------------------

void ELO_GachaBoxView::OnButtonShowRewardInfo() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ELO_GachaBoxRewardInfoView");
    // The popup must be shown before Init, because Instance is set when the popup is created.
    if (const auto popup = ELO_GachaBoxRewardInfo::Instance()) popup->Init(Boxes::GetPoolReward());
}

void ELO_GachaBoxView::OnButtonShowProbability() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ELO_GachaBoxProbabilityView");
}

void ELO_GachaBoxView::OnButtonShowRule() {
    constexpr int kTextTitle = 102522, kTextRules = 102439, kMiddleLeft = 3;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextRules),
                      QMessageBox::Hide, {}, {}, kMiddleLeft);
}

void ELO_GachaBoxView::OnButtonClose() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(ELO_GachaBoxView, View) {
    // OnClickPlay takes the number of boxes, so whatever calls it has to pass that number along.
    FIELDS(txtTittle, txtTime, txtLevel, txtLevelProgress, imgLevelProgress, imgBoxCenter, txtPriceX1,
           txtPriceX10, txtPriceX10Discount);
    OPERATIONS(OnClickPlay, OnButtonShowRewardInfo, OnButtonShowProbability, OnButtonShowRule, OnButtonClose);
}

}  // namespace QProject
