#include "zombies/bosses/phased/WeakPointWindow.h"

#include <algorithm>

#include "core/CDebug.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/phased/RovivuBossBase.h"

namespace QProject {

void WeakPointWindow::Prepare(float delay) {
    constexpr float kShortestDelay = 0.01f;
    _delayBeginSlow = std::max(delay, kShortestDelay);
    _chargingSkill = false;
}

bool WeakPointWindow::IsDue(float delta) {
    if (_delayBeginSlow <= 0) return false;
    _delayBeginSlow -= delta;
    return _delayBeginSlow <= 0 && !_chargingSkill;
}

Tween WeakPointWindow::ChangeSpeed(float target, float duration, float delay) {
    return RovivuUtils::ChangeAnimSpeedInDurWithUpdate(boss_._animator, target, duration, delay, onSpeed);
}

void WeakPointWindow::Open(const List<RovivuPart>& parts, double hp, float hold,
                           std::function<void()> onFinish) {
    if (!parts.empty()) boss_._weakpoint->SetWeakPoints(hp, parts);
    _speedAnimTween1 = ChangeSpeed(_chargingSkillMulSpeed, _chargingSkillBeginDur, 0)
                           .onStart([this] { _chargingSkill = true; })
                           .onComplete([this, hold, onFinish] {
                               if (_chargingSkill) SpeedUp(hold > 0 ? hold : _chargingSkillDur, onFinish);
                           })
                           .onEnd([this] {
                               LogEnd(1);
                               if (!_chargingSkill) Close();
                           });
}

void WeakPointWindow::SpeedUp(float hold, std::function<void()> onFinish) {
    _speedAnimTween2 = ChangeSpeed(_chargingSkillNormalSpeed, _chargingSkillBackDur, hold)
                           .onStart([this] { _chargingSkill = false; })
                           .onComplete(std::move(onFinish))
                           .onEnd([this] {
                               LogEnd(2);
                               Close();
                           });
}

void WeakPointWindow::Cancel() {
    _chargingSkill = false;
    _delayBeginSlow = 0;
    _speedAnimTween1.stop();
    _speedAnimTween2.stop();
}

void WeakPointWindow::Close() {
    boss_._weakpoint->Deactive(false);
    boss_._animator->speed = _chargingSkillNormalSpeed;
    if (onSpeed) onSpeed();
}

void WeakPointWindow::LogEnd(int tween) const {
    if (!bossName.empty()) CDebug::LogWarning(format("Boss {0}: Kill tween {1}", bossName, tween));
}

}  // namespace QProject
