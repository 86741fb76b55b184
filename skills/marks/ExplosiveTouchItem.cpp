/*
 * Runs a countdown mark over a zombie's head and calls OnExplosive once when the time is up. Init
 * starts the cooldown together with a spin of the same length; from then on the mark follows the
 * head and counts only when UpdateCoolDown is called. If the zombie dies, the mark stays where it
 * was, counts on and reports no zombie.
 */
#include "skills/marks/ExplosiveTouchItem.h"

#include "battle/shots/FastCollider.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

void ExplosiveTouchItem::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie,
                              float seconds, int row) {
    Begin(owner, 0);
    _isExplosed = false;
    _target = zombie;
    SkillSetIndex = row;
    _exlosiveCooldown.Restart(seconds);
    SetupTick(seconds, row);
}

void ExplosiveTouchItem::SetupTick(float seconds, int row) {
    constexpr Vector3 kTenTurns = {0, 3600, 0};
    if (!_sprTicks.empty()) _sprTick->sprite = _sprTicks[row];
    _goTick->setActive(true);
    _goTick->setLocalRotation(Quaternion::identity());
    tweenLocalRotation(_goTick, kTenTurns, seconds, Turning::FullTurns).ease(_tickCurve).onComplete([this] {
        _goTick->setActive(false);
    });
    _tickEfx = _goTickEfxs.empty() ? nullptr : Borrow(_goTickEfxs[row], _trfTickHolder->position());
    // The handle is emptied as the effect is given back, so FollowHead no longer moves it.
    if (_tickEfx) After(seconds, [this] { GiveBack(std::exchange(_tickEfx, nullptr)); });
    _trfHead = _target->headPart ? _target->headPart->object().find("Bip001 HeadNub") : nullptr;
}

void ExplosiveTouchItem::UpdateCoolDown(float deltaTime) {
    if (_isExplosed || !IsActive) return;
    if (_target) FollowHead();
    if (!_exlosiveCooldown.RunsOut(deltaTime)) return;
    // Set before the callback, so that a call to UpdateCoolDown from inside it returns at once.
    _isExplosed = true;
    if (OnExplosive) OnExplosive(this, Handle(_target));
}

void ExplosiveTouchItem::FollowHead() {
    constexpr float kOverBoss = 0.8f, kOverOther = 0.5f;
    const Handle<FastCollider> head = _target->headPart ? _target->headPart->fastCollider : nullptr;
    Vector3 place = HeadOf(*_target);
    // The head's end node comes first, then the top of its first collider, then HeadOf. A centre
    // at height 1.6 with radius 0.2 gives 1.8, and 2.3 for a zombie that is no boss.
    if (_trfHead) {
        place = _trfHead->position();
    } else if (head && !head->colliderNodes.empty()) {
        const FastColliderNode& skull = head->colliderNodes.first();
        place = skull.GetWorldCenter() + Vector3::up() * skull.radius;
    }
    place += Vector3::up() * (_target->IsBoss() ? kOverBoss : kOverOther);
    _trfTickHolder->setPosition(place);
    if (_tickEfx) _tickEfx->setPosition(place);
}

void ExplosiveTouchItem::OnRovivuDead(const Handle<RovivuBase>& zombie) {
    if (zombie == _target) _target = nullptr;
}

void ExplosiveTouchItem::OnDespawn() {
    // The spin's callback uses this object, so it must not outlive the despawn.
    tweensOf(_goTick).stop();
}

DESCRIBE(ExplosiveTouchItem, SkillObject) {
    FIELDS(_tickCurve, _trfTickHolder, _goTick, _sprTick, _sprTicks, _goTickEfxs);
}

}  // namespace QProject
