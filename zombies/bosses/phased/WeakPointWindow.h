#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/tween/Tween.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class PhasedBoss;

/// Announces a heavy blow: the boss's clip slows almost to a stop, weak points show, and the clip speeds up
/// again. Who breaks the weak points in time cancels the blow.
class WeakPointWindow {
public:
    explicit WeakPointWindow(PhasedBoss& boss) : boss_(boss) {}

    // Seconds, and speeds of the animator.
    float _chargingSkillDelay = 0.5f;
    float _chargingSkillBeginDur = 0.5f, _chargingSkillDur = 2, _chargingSkillBackDur = 0.5f;
    float _chargingSkillMulSpeed = 0.1f, _chargingSkillNormalSpeed = 1;
    /// What its weak points withstand when the action has no row, as a share of the player's power.
    float _cancelChargeSkillThreshold = 0.05f;
    std::function<void()> onSpeed;  ///< the animator's has changed
    std::string bossName;           ///< for the log; without one it says nothing

    void Prepare(float delay);  ///< an attack begins
    bool IsDue(float delta);    ///< true once, when the delay is over
    /// `hold`: seconds at the slow speed; 0 means the usual ones. `onFinish`: unless it is cancelled.
    void Open(const List<RovivuPart>& parts, double hp, float hold, std::function<void()> onFinish = {});
    void Leave() { _chargingSkill = false; }  ///< the attack is over; the speed still comes back
    void Cancel();                            ///< speed and weak points are as before, at once

    bool IsCharging() const { return _chargingSkill; }  ///< from the slowdown until the speed-up
    Tween RunningTween() const { return _speedAnimTween2.isActive() ? _speedAnimTween2 : _speedAnimTween1; }

private:
    Tween ChangeSpeed(float target, float duration, float delay);
    void SpeedUp(float hold, std::function<void()> onFinish);
    void Close();
    void LogEnd(int tween) const;

    PhasedBoss& boss_;
    float _delayBeginSlow = 0;
    bool _chargingSkill = false;
    Tween _speedAnimTween1, _speedAnimTween2;  ///< down, and up
};

}  // namespace QProject
