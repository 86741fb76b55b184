/*
 * Picks points on a zombie, sorts zombies by distance, builds tweens for animator speed and jumps,
 * and handles poison flasks. The functions keep no state of their own: lists belong to the caller,
 * and tweens are returned for further chaining. A flask passes through PreparePoison, which places
 * and creates it, then ShootPoison, which throws it and enters it in the shared list of active
 * throws.
 */
#include "zombies/RovivuUtils.h"

#include <algorithm>

#include "battle/IEnemyTarget.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Curve.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

// A negative or too large index gives the same empty handle as an empty slot, so callers need one
// check.
Handle<OBThrowByRovivu> At(const RovivuUtils::Poisons& list, int index) {
    return index >= 0 && index < list.size() ? list[index] : nullptr;
}

}  // namespace

Handle<FastCollider> RovivuUtils::GetAimCollider(const Handle<RovivuBase>& targetZb) {
    if (!targetZb || targetZb->isDead()) return nullptr;
    // The order is the preference. A part without a collider is passed over, so a head lacking one
    // leads on to the pelvis.
    for (const auto& part : {targetZb->headPart, targetZb->pelvis, targetZb->bodyPart}) {
        if (!part) continue;
        if (const Handle<FastCollider> collider = part->object().component<FastCollider>()) return collider;
    }
    return nullptr;
}

Handle<SceneObject> RovivuUtils::GetTranformOnRovivu(const Handle<RovivuBase>& zb) {
    for (const auto& part : {zb->headPart, zb->pelvis, zb->bodyPart}) {
        // Unlike in GetAimCollider, the first part present wins, with or without a collider.
        if (part) return part->object();
    }
    return zb->object();
}

void RovivuUtils::SortRovivuByDistance(List<Handle<RovivuBase>>& list, const Handle<SceneObject>& eye,
                                       bool closestFirst) {
    const Vector3 from = eye->position();
    const auto wayTo = [&](const Handle<RovivuBase>& zombie) {
        return distance(zombie->object().position(), from);
    };
    // Both branches compare strictly, as a sort needs for equal distances. Entries are followed
    // unchecked, so the list must hold no empty handle.
    list.sort([&](const auto& a, const auto& b) {
        return closestFirst ? wayTo(a) < wayTo(b) : wayTo(b) < wayTo(a);
    });
}

Tween RovivuUtils::ChangeAnimSpeedInDur(const Handle<Animator>& anim, float target, float duration,
                                        float delay) {
    return tweenValue(anim, &Animator::speed, target, duration).delay(delay);
}

Tween RovivuUtils::JumpToPoint(const Handle<SceneObject>& jumper, const Vector3& target, float height,
                               const Curve& heightCurve, float duration, float delay,
                               std::function<void()> onComplete) {
    const Tween move = tweenPosition(jumper, target, duration).delay(delay).onComplete(std::move(onComplete));
    if (height <= 0) return move;
    // The lambda outlives this call, so it copies the curve and keeps its own clock. With duration
    // 2 and height 3, at 0.5 seconds the curve is read at 0.25 and its value times 3 is added to
    // the height.
    return move.onStep([=, counter = 0.0f]() mutable {
        counter += TimeScaleManager::ScaleDeltaTime();
        const float lift = heightCurve.evaluate(counter / duration) * height;
        jumper->setPosition(jumper->position() + Vector3::up() * lift);
    });
}

Tween RovivuUtils::JumpToPoint(const Handle<SceneObject>& jumper, const Vector3& target, float power,
                               float duration, float delay, std::function<void()> onComplete) {
    return tweenPosition(jumper, target, duration).jump(power).delay(delay).onComplete(std::move(onComplete));
}

void RovivuUtils::PreparePoison(const Poisons& listPoison, int indexPoison, const Handle<SceneObject>& parent,
                                const Handle<RovivuBase>& srcRovivu, double hp,
                                const Handle<SceneObject>& fxDestroyed) {
    const Handle<OBThrowByRovivu> poison = At(listPoison, indexPoison);
    if (!poison) return;
    poison->PlaceIn(parent);
    poison->SetDestroyFx(fxDestroyed);
    poison->Create(srcRovivu, hp, false);
}

void RovivuUtils::ShootPoison(const Poisons& listPoison, int indexPoison,
                              const Handle<SceneObject>& tranTarget, const Handle<IEnemyTarget>& target,
                              double dmg) {
    SoundManager::PlayAudio2D(EffectID::fire_explosion);
    const Handle<OBThrowByRovivu> poison = At(listPoison, indexPoison);
    if (!poison) return;
    poison->damage = dmg;
    poison->RovivuThrow(target, poison->object().position(), tranTarget->position());
    OBThrowByRovivu::CurActivated().add(poison);
}

void RovivuUtils::SetSlowMotion(const Poisons& listPoison, int indexPoison, float speed) {
    // The index only decides whether anything happens; the speed then goes to every filled slot.
    if (!At(listPoison, indexPoison)) return;
    for (const Handle<OBThrowByRovivu>& poison : listPoison) {
        if (poison) poison->SlowMotion(speed);
    }
}

}  // namespace QProject
