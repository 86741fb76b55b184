/*
 * Moves an object to and fro and does the shared part of breaking it. The classes built on it call
 * PlayNext for an effect and then Shatter, which hides the object. The turn counter belongs to the
 * caller.
 */
#include "battle/scene/objects/Glass.h"

#include "battle/gameplay/Happening.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void Glass::started() {
    constexpr float kUsualSpeed = 0.25f;
    if (speed == 0) speed = kUsualSpeed;
}

void Glass::frame() {
    if (moveDirection == Vector3{}) return;
    const float way = speed * TimeScaleManager::ScaleDeltaTime();
    object().move(moveDirection * way);
    // It has the sign of speed, so the way back counts from 0 down to -distance. With a speed of
    // 0.25 and a distance of 2 it turns after about 8 seconds.
    movedistance += way;
    if (std::abs(movedistance) <= distance) return;
    movedistance = 0;
    speed = -speed;
}

void Glass::PlayNext(const Handle<SceneObject>& root, int& index, const Vector3& position,
                     std::optional<Quaternion> rotation) {
    if (!root || root->children().empty()) return;
    // With three children the index runs 0, 1, 2, is left at 3, and goes back to 0 here on the
    // next call.
    if (index >= root->children().size()) index = 0;
    const Handle<SceneObject> effect = root->children()[index++];
    effect->setActive(true);
    effect->setPosition(position);
    if (rotation) effect->setRotation(*rotation);
    stopParticles(effect);
    playParticles(effect);
}

void Glass::Shatter() {
    SoundManager::WindowBroken();
    Happening::Tell(HappeningKind::Obstacle, object().name());
    if (Obj) Obj->setActive(false);
    object().setActive(false);
}

DESCRIBE(Glass, Component) {
    FIELDS(Obj, EffectRoot, moveDirection, speed, distance);
}

}  // namespace QProject
