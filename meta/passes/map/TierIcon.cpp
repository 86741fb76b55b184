#include "meta/passes/map/TierIcon.h"

#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

void TierIcon::ResetIconStatus() {
    TimedEventIcon::ResetIconStatus();
    curTier = -1;
}

void TierIcon::ShowStanding(bool isPlaying) {
    if (!isPlaying || isRunAnimExp) return;
    if (Pass().Score > 0) {
        isRunAnimExp = true;
        start(AnimIncreaseEXP());
    } else if (curTier != Pass().passTier) {
        curTier = Pass().passTier;
        ShowTier();
    }
}

void TierIcon::Take(const Step& step) {
    Pass().Take(step);
}

/// A step counts when it has been shown. Until then it is stored as score, so that a closed game loses none.
Routine TierIcon::AnimIncreaseEXP() {
    constexpr float kUntilScoreArrives = 0.8f;
    co_await seconds(kUntilScoreArrives);
    while (const std::optional<Step> step = Pass().NextStep()) {
        ShowTier();
        const float duration = float(step->gained) / float(step->needed), from = float(step->from);
        _tween = tweenBetween(this, from, from + float(step->gained), duration,
                              [this, needed = step->needed](float exp) { ShowEXP(exp, needed); });
        co_await seconds(duration);
        if (const std::optional<Step> due = Pass().NextStep()) Take(*due);  // the season may have ended
        co_await seconds(PauseAfterStep());
    }
    EndIncrease();
}

void TierIcon::EndIncrease() {
    _tween.stop();
    isRunAnimExp = false;
    curTier = -1;
    Pass().SaveDataPass();
}

/// What a tier pays would land in the purse of the short-time event: there the score waits for the way home.
void TierIcon::disabled() {
    if (!isRunAnimExp || !QSystem::instance()) return;
    if (!EventShortTimeController::IsInSpecialSpace()) {
        while (const std::optional<Step> step = Pass().NextStep()) Take(*step);
    }
    EndIncrease();
}

DESCRIBE(TierIcon, TimedEventIcon) {}

}  // namespace QProject
