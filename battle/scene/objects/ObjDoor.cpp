/*
 * Opens a door and its second wing away from a given point. OpenDoorFrom picks the angle for each
 * wing, and OpenDoor starts the tween, frees the way and plays the sound. The enabled collider is
 * what marks a wing as still closed.
 */
#include "battle/scene/objects/ObjDoor.h"

#include <cmath>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"

namespace QProject {

namespace {

/// Turns a part of a door about its upright axis. For a player who stands still it turns at once.
void Swing(const Handle<SceneObject>& part, float angle, float degrees, float degreesPerSecond) {
    const Vector3 angles = part->localEulerAngles();
    // 90 degrees at 180 degrees a second take half a second.
    const float seconds = degreesPerSecond > 0 ? degrees / degreesPerSecond : 0;
    tweenLocalRotation(part, {angles.x, angle, angles.z}, seconds).ease(Easing::OutSine);
}

}  // namespace

void ObjDoor::OpenDoorFrom(const Vector3& position, float speed) {
    // OpenDoor switches the collider off, which ends this loop when two wings name each other. It
    // also keeps an open door from being opened again.
    for (Handle<ObjDoor> wing(this); wing && wing->collider->isEnabled(); wing = wing->otherDoor) {
        const bool isInFront =
            distance(position, wing->front->position()) < distance(position, wing->behide->position());
        wing->OpenDoor(isInFront ? wing->openFromFront : wing->openFromBehide, speed);
    }
}

void ObjDoor::OpenDoor(int angle, float speed) {
    // The remainder gives the shorter way round: from 350 to 10 the difference is -340, which
    // becomes 20.
    const float degrees = std::abs(std::remainder(float(angle) - door->localEulerAngles().y, 360.0f));
    Swing(door, float(angle), degrees, rotatespeed * speed);
    collider->setEnabled(false);
    if (handle) RotateHandle(speed);
    SoundManager::PlayAudio2D(EffectID::DoorCotket);
}

void ObjDoor::RotateHandle(float speed) {
    const float degrees = std::abs(handleOpenAngle - handle->localEulerAngles().z);
    Swing(handle, handleOpenAngle, degrees, handleRotateSpeed * speed);
}

DESCRIBE(ObjDoor, Component) {
    FIELDS(collider, front, behide, openFromFront, openFromBehide, door, handle, handleOpenAngle, otherDoor);
}

}  // namespace QProject
