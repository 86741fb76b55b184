#include "meta/passes/map/TierIcon.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"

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

/// None when no score is left, or nothing to be reached by it.
std::optional<TierIcon::Step> TierIcon::NextStep() const {
    UserTimedPassData& pass = Pass();
    const int needed = NeededEXP();
    if (needed <= 0) pass.Score = 0;
    if (pass.Score <= 0 || PassSystem::RemainTime(Event()) <= 0) return {};
    return Step{pass.currentEXP, std::clamp(needed - pass.currentEXP, 0, pass.Score), needed};
}

void TierIcon::Take(const Step& step) {
    Pass().Score -= step.gained;
    Pass().IncreaseEXP(step.gained);
}

/// A step counts when it has been shown. Until then it is stored as score, so that a closed game loses none.
Routine TierIcon::AnimIncreaseEXP() {
    constexpr float kUntilScoreArrives = 0.8f;
    co_await seconds(kUntilScoreArrives);
    while (const std::optional<Step> step = NextStep()) {
        ShowTier();
        const float duration = float(step->gained) / float(step->needed), from = float(step->from);
        _tween = tweenBetween(this, from, from + float(step->gained), duration,
                              [this, needed = step->needed](float exp) { ShowEXP(exp, needed); });
        co_await seconds(duration);
        Take(*step);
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

void TierIcon::disabled() {
    if (!isRunAnimExp || !QSystem::instance()) return;
    while (const std::optional<Step> step = NextStep()) Take(*step);
    EndIncrease();
}

DESCRIBE(TierIcon, TimedEventIcon) {}

}  // namespace QProject
