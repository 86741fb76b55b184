/*
 * Hangs an ornament on the muzzle with three objects: the anchor is set to the gun, the body
 * swings under physics, and the display takes its place from one and its tilt from the other. Init
 * has to come first, since late() does nothing until there is a muzzle. SetActive(true) returns
 * all three to the rest pose, and the next late() carries them to the gun.
 */
#include "battle/weapons/SkinAttachment.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"

namespace QProject {

void SkinAttachment::Init(const Handle<SceneObject>& muzzle) {
    if (std::exchange(isInit, true)) return;
    firePoint = muzzle;
    body = physic->component<Body>();
    // Taken once, before late() has moved anything, so each activation starts from the same pose.
    for (const Handle<SceneObject>& part : {anchor, physic, display})
        restPose.add({part, part->position(), part->rotation()});
}

void SkinAttachment::SetActive(bool active) {
    if (!physic) return;
    if (active) {
        for (const Pose& pose : restPose) pose.part->place(pose.position, pose.rotation);
        isAtRest = true;
    }
    for (const Handle<SceneObject>& part : {anchor, physic, display}) part->setActive(active);
}

void SkinAttachment::AddRandomForce() {
    constexpr float kSwings = 0.6f, kLeastShare = 0.2f, kForce = 2000;
    if (!body) return;
    const float speed = body->velocity.length();
    if (speed >= kSwings) return;
    // A body at rest has no direction to normalize, so it's pushed to the right, with 0.2 * 2000 =
    // 400. At a speed of 0.5 the push is 0.7 * 2000 = 1400, along the level part of its motion.
    const Vector3 direction = speed == 0 ? Vector3::right() : body->velocity.withY(0).normalized();
    body->push(direction * (std::min(speed + kLeastShare, 1.0f) * kForce));
}

Vector3 SkinAttachment::GetAnchorPos(bool isTF) {
    if (!isTF) return firePoint->position() + firePoint->directionToWorld(anchorOffsetPosition);
    // Made at the first call and then carried by the muzzle as its child; the mark's place is read
    // just this once.
    if (!anchorInGunTF) {
        anchorInGunTF = world().create("anchor " + object().name());
        anchorInGunTF->setParent(firePoint, Keep::Local);
        anchorInGunTF->setLocalPosition(mark->localPosition());
    }
    return anchorInGunTF->position();
}

Quaternion SkinAttachment::Sideways() const {
    return firePoint->rotation() * Quaternion::euler(0, 90, 0);
}

Quaternion SkinAttachment::GetAnchorRot() const {
    return Sideways() * Quaternion::euler(anchorOffsetRotation);
}

void SkinAttachment::FindAnchorOffsetPos(const Vector3& anchorPos) {
    // Both forms of the place are written, as GetAnchorPos reads the offset or the mark depending
    // on isTF.
    anchorOffsetPosition = firePoint->directionToLocal(anchorPos - firePoint->position());
    mark->setLocalPosition(firePoint->toLocal(anchorPos));
}

void SkinAttachment::FindAnchorOffsetRot(const Quaternion& anchorRot) {
    // Undoes GetAnchorRot: what is left after taking Sideways() away is the offset that it
    // multiplies back in.
    anchorOffsetRotation = (Sideways().inverse() * anchorRot).eulerAngles();
}

/// From the rest pose the body comes along: its joint would keep the distance, or fling it after the gun.
void SkinAttachment::MoveAnchor() {
    // Offset and turn must be read before the anchor moves, as they tell where the body hangs from
    // the old place.
    const Vector3 offset = anchor->toLocal(physic->position());
    const Quaternion turn = anchor->rotation().inverse() * physic->rotation();
    anchor->place(GetAnchorPos(true), GetAnchorRot());
    // Done once after each activation; from then on the body is left to its joint.
    if (std::exchange(isAtRest, false)) physic->place(anchor->toWorld(offset), anchor->rotation() * turn);
}

/// It keeps the gun's heading, and takes its swing from the body.
void SkinAttachment::late() {
    constexpr float kFollows = 0.25f;  // of the way, in each frame
    if (!IsValid()) return;
    MoveAnchor();
    const Quaternion swing = Quaternion::euler(physic->eulerAngles().withY(anchor->eulerAngles().y));
    // A quarter of what remains is covered per frame, so after four frames about 68% of a steady
    // turn is done.
    display->place(anchor->position(), isFreeRotation ? swing : lerp(display->rotation(), swing, kFollows));
}

DESCRIBE(SkinAttachment, Component) {
    FIELDS(anchor, physic, display, mark, anchorOffsetPosition, anchorOffsetRotation, isFreeRotation);
}

}  // namespace QProject
