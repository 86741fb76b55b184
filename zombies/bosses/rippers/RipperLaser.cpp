/*
 * Drives one eye beam of a ripper. Show starts a routine that gathers, fires and reports back
 * through the callbacks of its Shot, while Update aims the beam and collects what lies in it.
 * CanCauseDmg lets each collider count once until Hide stops the routine and clears the record.
 */
#include "zombies/bosses/rippers/RipperLaser.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Layers.h"
#include "engine/physics/Physics.h"
#include "zombies/bosses/rippers/RovivuRipperBase.h"

namespace QProject {

// The object needs its children in a fixed order, as index 1 is the end effect and index 2 the
// beam.
RipperLaser::RipperLaser(RovivuRipperBase& owner, const Handle<SceneObject>& go,
                         const Handle<ParticleSystem>& disabledFx, const Handle<SceneObject>& anchor,
                         bool isLeft)
    : owner(owner),
      go(go),
      anchor(anchor),
      endParticle(go->child(1)),
      laserParticle(go->child(2)),
      disabledFx(disabledFx),
      isLeft(isLeft) {
    Hide();
}

bool RipperLaser::CanCauseDmg(const Handle<Collider>& collider) {
    if (damagedZbs.contains(collider)) return false;
    damagedZbs.add(collider);
    return true;
}

void RipperLaser::Show(bool showChargingImmediately, Shot shot) {
    if (isEyeHit) {
        // A hit eye fires nothing, but the end is still reported so that a caller waiting for it
        // can go on.
        if (shot.finishAction) shot.finishAction();
        return;
    }
    if (showChargingImmediately) ShowLaser();
    // A shot still under way is dropped, and its finishAction isn't called.
    firing.stop();
    firing = owner.start(Fire(std::move(shot)));
}

Routine RipperLaser::Fire(Shot shot) {
    constexpr float kGathers = 0.55f, kShines = 0.35f;  // seconds
    // At its owner's pace: who is frozen by now doesn't hurt anybody.
    for (float left = shot.readyCheck ? 0 : kGathers; left > 0; left -= owner.OwnDeltaTime())
        co_await nextFrame();
    while (shot.readyCheck && !shot.readyCheck()) co_await nextFrame();
    ShowLaser();
    if (owner.CheckEye(position())) {
        laserParticle->setActive(true);
        if (shot.hitAction) shot.hitAction();
        co_await seconds(kShines);
        laserParticle->setActive(false);
        endParticle->setActive(true);
    }
    if (shot.finishAction) shot.finishAction();
}

int RipperLaser::Update(const Vector3& aimPos, std::span<RayHit> raycastHits) {
    constexpr float kBetweenLooks = 0.1f;  // seconds
    const Vector3 way = position() - aimPos;
    Orient(way.normalized(), way.length());
    if (raycastHits.empty()) return 0;
    colliderCounter -= TimeScaleManager::ScaleDeltaTime();
    // Between looks the result is 0 even if something is in the beam. Hide resets the counter, so
    // the first update after it looks at once.
    if (colliderCounter >= 0) return 0;
    colliderCounter = kBetweenLooks;
    return physics().rayAll(raycastHits, position(), -way, way.length(), maskOf({kLayerRovivu}));
}

void RipperLaser::Orient(const Vector3& dir, float length) {
    constexpr float kWidestAngle = 4, kStraysBy = 0.5f;  // degrees, and degrees in a second
    constexpr float kBeamLength = 10;                    // metres, as it is authored
    Quaternion rotation = Quaternion::lookRotation(dir);
    if (isEyeHit) {
        // At half a degree a second the beam of a hit eye needs 8 seconds to stray by the full 4
        // degrees.
        if (angle < kWidestAngle) angle += kStraysBy * TimeScaleManager::ScaleDeltaTime();
        rotation = rotation * Quaternion::angleAxis(isLeft ? -angle : angle, Vector3::up()) *
                   Quaternion::angleAxis(-angle / 2, cross(Vector3::up(), dir));
    }
    go->place(position(), rotation);
    go->setLocalScale(Vector3::one() / owner.object().localScale().x);  // it doesn't grow with its ripper
    // The length stretches only the beam: 5 metres give a scale of 0.5.
    laserParticle->setLocalScale({1, 1, length / kBeamLength});
}

void RipperLaser::Hide() {
    // Stopped first, or the routine would go on and light the pieces again.
    firing.stop();
    for (const Handle<SceneObject>& piece : {go, endParticle, laserParticle}) piece->setActive(false);
    damagedZbs.clear();
    angle = colliderCounter = 0;
}

}  // namespace QProject
