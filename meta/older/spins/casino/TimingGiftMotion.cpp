// How the reels of the timing gift turn, and what their buttons say meanwhile.

#include <algorithm>
#include <cmath>

#include "core/GameDirector.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/older/spins/casino/ControlTimingGiftItem.h"
#include "meta/older/spins/casino/SupplyDepotEvents.h"
#include "meta/older/spins/casino/TimingGiftDay.h"
#include "meta/older/spins/casino/TimingGiftReels.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "services/ads/AdsController.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

namespace {

// 2000 / 18, about 111 units a second. SlowDown uses it as its lower limit, and the final settling
// as its base speed.
constexpr float kCrawl = TGConst::maxSpeed / TGConst::scrollLimit;  ///< a turning reel is never slower

float LengthOf(const Curve& curve) {
    return curve.lastTime() - curve.firstTime();
}

}  // namespace

void TimingGiftReels::late() {
    for (int panel = 0; panel < curPinItem.size(); ++panel) {
        // Motion comes before the buttons, so a reel that stops in this frame has its button
        // enabled in the same frame.
        if (curPinItem[panel].isActive) Spin(panel);
        UpdateFreeSpinLabel(panel);
        CheckingStatusOfVideoBtns(panel);
    }
    UpdateProcessBar();
}

// --- Turning ----------------------------------------------------------------------------------------------

void TimingGiftReels::Start(int panel, int target) {
    SpinItem& reel = curPinItem[panel];
    // The reel does not note which cell won last, so all of them are told to shrink.
    for (const Handle<ControlTimingGiftItem>& cell : reel.giftItems) cell->FinishGettingItem();
    sprLight[panel]->setActive(false);
    // With 10 rows, the pointer on 3, target 7 and 25 cells drawn, 7 - 3 - 25 is -21, which the
    // double remainder turns into 9. loopCount becomes 34, and 3 + 34 = 37 ends on row 7. A single
    // remainder would keep the minus sign and give -1. The reel must have at least one row, or
    // this divides by zero.
    const int rows = reel.nOfItems, cells = sharedRandom().range(TGConst::scrollMin, TGConst::scrollMax + 1);
    // So many that the last one is the target.
    reel.loopCount = cells + ((target - reel.curItemID - cells) % rows + rows) % rows;
    reel.targetItemID = target;
    reel.maxSpeed = reel.curSpeed = TGConst::maxSpeed;
    reel.curStartTime = 0;
    reel.curstate = SpinState::Start;
    reel.isActive = true;
}

void TimingGiftReels::Spin(int panel) {
    SpinItem& reel = curPinItem[panel];
    const float time = TimeScaleManager::ScaleDeltaTime();
    // Start leads to Up when its curve has run out, Up to Down when 18 cells or fewer are left,
    // Down to End on the target row, and End to Stop, which returns to None.
    switch (reel.curstate) {
        case SpinState::None:
            return;
        case SpinState::Start:
            reel.curStartTime += time;
            // The pointer is not followed here. The first UpdatePointer in Up counts the rows
            // passed meanwhile in one go, so the start has to stay short of a full turn.
            Move(panel, reel.maxSpeed * time * curveStart.evaluate(reel.curStartTime));
            if (reel.curStartTime >= LengthOf(curveStart)) reel.curstate = SpinState::Up;
            return;
        case SpinState::Up:
            Move(panel, reel.curSpeed * time);
            UpdatePointer(panel);
            if (reel.loopCount <= TGConst::scrollLimit) reel.curstate = SpinState::Down;
            return;
        case SpinState::Down:
            Move(panel, reel.curSpeed * time);
            UpdatePointer(panel);
            return SlowDown(panel);
        case SpinState::End:
            reel.curEndTime += time;
            Move(panel, kCrawl * time * curveEnd.evaluate(reel.curEndTime));
            if (reel.curEndTime >= LengthOf(curveEnd)) Stop(panel);
            return;
    }
}

void TimingGiftReels::Move(int panel, float way) {
    Box& strip = *itemsPos[panel];
    const float y = strip.anchoredPosition().y + way;
    // Beyond the last row the strip jumps back to 0, where the same cells are seen because the
    // first three rows are repeated at the end. With 10 rows of height 100, 1003 becomes 0 and
    // 1000 stays.
    strip.setAnchoredY(y > float(curPinItem[panel].nOfItems) * cellHeight ? 0 : y);
}

/// Three cells are seen; the pointer stands at the middle one.
void TimingGiftReels::UpdatePointer(int panel) {
    SpinItem& reel = curPinItem[panel];
    // The division gives the topmost visible cell, and + 1 the middle one. With 10 rows of height
    // 100, a strip at 250 has cell 3 under the pointer; at 900 it is cell 10, the repeated first
    // row, which counts as row 0.
    const int cell = int(std::floor(itemsPos[panel]->anchoredPosition().y / cellHeight)) + 1;
    const int row = cell >= reel.nOfItems ? 0 : cell;
    if (row == reel.curItemID) return;
    // Counts across the jump as well: from row 9 to row 1 of 10 it is (1 + 10 - 9) % 10 = 2. A
    // full turn within one frame would count as nothing.
    reel.loopCount -= (row + reel.nOfItems - reel.curItemID) % reel.nOfItems;
    reel.curItemID = row;
    SoundManager::PlayAudio2D(EffectID::Spin);
}

void TimingGiftReels::SlowDown(int panel) {
    SpinItem& reel = curPinItem[panel];
    // The row alone is not enough: with 10 rows the target also passes the pointer when 10 cells
    // are left. If a long frame leaps over the target, loopCount falls below 0 and the reel turns
    // on until that row comes round again.
    if (reel.curItemID == reel.targetItemID && reel.loopCount <= 0) {
        reel.curSpeed = reel.curEndTime = 0;
        reel.curstate = SpinState::End;
        return;
    }
    const float passed = std::fmod(itemsPos[panel]->anchoredPosition().y, cellHeight);
    // With 5 cells left, a height of 100 and 30 of the current cell passed, left is 600 - 30 = 570
    // and share 1 - 570 / 1800, about 0.68. At the first of the 18 cells share can lie slightly
    // below 0.
    const float left = cellHeight * float(reel.loopCount + 1) - passed;
    const float share = 1 - left / (cellHeight * TGConst::scrollLimit);
    // Without the lower limit, a curve that falls to 0 would leave the reel standing before its
    // target, and End would not be reached.
    reel.curSpeed = std::max(reel.maxSpeed * curveDown.evaluate(share), kCrawl);
}

void TimingGiftReels::CorrectPosition(int panel) {
    Box& strip = *itemsPos[panel];
    // Snaps the strip to a whole cell: at a height of 100, 437 becomes 400.
    const float y = roundEven(strip.anchoredPosition().y / cellHeight) * cellHeight;
    strip.setAnchoredY(y > float(curPinItem[panel].nOfItems) * cellHeight ? 0 : y);
}

void TimingGiftReels::Stop(int panel) {
    SpinItem& reel = curPinItem[panel];
    SoundManager::PlayAudio2D(EffectID::Spin);
    CorrectPosition(panel);
    // The reel has to count as stopped before AddGift runs, which settles the gifts when
    // isSpinning says that no reel turns.
    reel.isActive = false;
    reel.curstate = SpinState::None;
    const int cell = reel.curItemID == 0 ? reel.nOfItems : reel.curItemID;  // where the first row is repeated
    reel.giftItems[cell]->OnGettingItem();
    PlayLightEffectIn1(panel);
    AddGift(panel, cell);
    isRunVideoSpin = false;
}

/// With several reels in motion all gifts come with the last.
void TimingGiftReels::AddGift(int panel, int cellUnderPointer) {
    const SpinItem& reel = curPinItem[panel];
    const ConfigTGItemData& row = *reel.configItems[reel.curItemID];
    if (!isSpinning()) LiveReward::Settle(reel.giftItems[cellUnderPointer]->object().position());
    if (row.giftType == "AddPayMoney") {
        DailyQuestManager::Counter(DailyQuestType::MakeGoldFromCasino, row.amount);
        TrackingManager::LogFBReceiveGold(TrackingManager::GoldReceivedSource::CASINO, row.amount);
    }
    QuestManager::Counter(QuestType::LuckyDraw, row.giftTypeId);
    TrackingManager::LogFirebase_CasinoSpin(currentSpintType, row.giftType, row.amount);
    if (currentSpintType == TGSpinType::Free) AdsController::ShowInterstitialAds_RewardClaimed();
    // The event carries no number; TimingGiftBonus reads the count from TimingGiftDay when it
    // arrives, so the spin has to be entered there before.
    GameDirector::Events().HandleEvent(SupplyDepotSpinCountEvent());
}

void TimingGiftReels::PlayLightEffectIn1(int panel) {
    constexpr float kScale = 1.3f, kSeconds = 0.3f;
    constexpr int kPasses = 4;
    const Handle<SceneObject>& light = sprLight[panel];
    // An earlier pulse may still be running. It is ended first so that two tweens do not set the
    // same scale.
    tweensOf(light).finishOrStop();
    light->setActive(true);
    light->setLocalScale(Vector3::one());
    tweenScale(light, kScale, kSeconds).loops(kPasses, Loop::BackAndForth);
}

// --- The buttons ------------------------------------------------------------------------------------------

/// A reel offers its free spin, or one for gold with the time until the next free one.
void TimingGiftReels::UpdateFreeSpinLabel(int panel) {
    // Asked anew on each frame, so the buttons change over by themselves when the wait runs out.
    const int wait = TimingGiftDay::Today().SecondsToFreeSpin(panel);
    btnFreeSpin[panel]->object().setActive(wait == 0);
    btnGoldSpin[panel]->object().setActive(wait > 0);
    btnFreeSpin[panel]->interactable = btnGoldSpin[panel]->interactable = !curPinItem[panel].isActive;
    labelFreeSpin[panel]->setText(wait > 0 ? "Free in " + QUtil::TimeToString(wait, "00:00") : "");
}

void TimingGiftReels::CheckingStatusOfVideoBtns(int panel) {
    constexpr int kTextWatch = 5063, kTextNoVideo = 5064, kLastMissionWithout = 4;
    const bool isLearning =
        QTutorialManager::GetTutorialType() == QTutorialManager::TutorialType::FirstGameNew;
    // Relies on the three ad places following one another in the enum in the order of the reels,
    // so that panel 2 gives SPIN_3.
    const int wait = toInt(AdsController::GetWaitingInterval(SEGMENT_ID(int(SEGMENT_ID::SPIN_1) + panel)));
    btnVideoSpin[panel]->object().setActive(
        !isLearning || QSystem::instance()->missions.GetHighestMissionID() > kLastMissionWithout);
    // One turning reel blocks the video buttons of all reels, whereas a free or gold button is
    // blocked just by its own.
    btnVideoSpin[panel]->interactable = HasVideoSession && !isRunVideoSpin && !isSpinning() && wait <= 0;
    // Without a video the -1 keeps ChangeTextVideoSpin from showing a countdown in place of the
    // text.
    ChangeTextVideoSpin(panel, HasVideoSession ? kTextWatch : kTextNoVideo, HasVideoSession ? wait : -1);
}

void TimingGiftReels::ChangeTextVideoSpin(int panel, int text, int seconds) {
    constexpr int kTextWatch = 5063, kTextFree = 8058;
    if (text == kTextWatch && QSystem::instance()->adFree.IsSubscriptionAdsOffer()) text = kTextFree;
    labelVideoSpin[panel]->setText(seconds > 0 ? QUtil::TimeToString(seconds, "00:00")
                                               : QUtil::GetString(text));
}

/// The bars go from one height to the next as long as a reel turns, and sink when none does.
void TimingGiftReels::UpdateProcessBar() {
    constexpr float kLongestWay = 0.5f;
    const float step = TimeScaleManager::ScaleDeltaTime();
    if (!isSpinning()) {
        processBarGoal = 0;
    } else if (processBarVal == processBarGoal) {
        // From 0.8 a draw of 0.4 gives 1, not 1.2, so the goal stays within the bar.
        processBarGoal =
            std::clamp(processBarVal + sharedRandom().range(-kLongestWay, kLongestWay), 0.0f, 1.0f);
    }
    // Moves by at most 1 a second, so a way of 0.5 takes half a second. When less than a step is
    // left, just the rest is added, which keeps the bar from swinging past its goal.
    processBarVal += std::clamp(processBarGoal - processBarVal, -step, step);
    for (const Handle<ProgressBar>& bar : processBar) bar->setValue(processBarVal);
}

DESCRIBE(TimingGiftReels, Component) {
    FIELDS(itemsPos, btnFreeSpin, btnGoldSpin, btnVideoSpin, labelCost, labelFreeSpin, labelVideoSpin,
           sprLight, processBar, cell, curveStart, curveDown, curveEnd, cellHeight);
    OPERATIONS(FreeSpinClick, GoldSpinClick, VideoSpinclick);
}

}  // namespace QProject
