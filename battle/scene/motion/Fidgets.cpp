/*
 * Moves, turns or recolours objects through small components that share no state and are driven by
 * the engine's callbacks. Those that move things write positions computed from stored values, not
 * steps added to the current one, so nothing drifts. The mirroring pair shares one routine and
 * differs in whose heading it reads.
 */
#include "battle/scene/motion/Fidgets.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

namespace QProject {

namespace {

// Searches depth first. An inactive object hides everything below it, and both the layer and the
// name must match.
Handle<SceneObject> PlayerAmong(const List<Handle<SceneObject>>& objects) {
    for (const Handle<SceneObject>& one : objects) {
        if (!one->isActive()) continue;
        if (one->layer() == kLayerPlayer && one->name().find("Player") != std::string::npos) return one;
        if (const Handle<SceneObject> below = PlayerAmong(one->children())) return below;
    }
    return nullptr;
}

}  // namespace

void FollowTarget::step() {
    if (Target) object().setPosition(Target->position());
}

void YAnimator::frame() {
    // Adding up scaled time keeps the motion smooth when speed changes midway.
    passedTime += clock().deltaTime() * speed;
    object().setPosition(normalPosition + Vector3::up() * (yOffset * std::sin(passedTime)));
}

void RandomizeColor::started() {
    me = object().component<engine::Image>();
}

void RandomizeColor::frame() {
    constexpr float kEvery = 0.1f;
    if (!me) return;
    count += clock().deltaTime();
    if (count <= kEvery) return;
    // Starts again from zero, so a long frame causes one change and not several.
    count = 0;
    const auto channel = [] { return sharedRandom().range(0.1f, 0.9f); };
    me->color = {channel(), channel(), channel(), 1};
}

Routine InvertYRotationAfterLoad::Mirror() {
    constexpr float kFullTurn = 360;
    // The model is looked up after the wait, so it may appear during that second.
    co_await seconds(1);
    const Handle<SceneObject> model = Model();
    if (!model) co_return;
    // A heading of 90 becomes 270, and 0 stays 0 because repeat wraps 360. The other two angles
    // are kept.
    object().setEulerAngles(
        object().eulerAngles().withY(repeat(kFullTurn - model->eulerAngles().y, kFullTurn)));
}

Handle<SceneObject> MatchAndInvertPlayerYRotation::Model() {
    for (const Scene* scene : world().scenes()) {
        if (const Handle<SceneObject> player = PlayerAmong(scene->roots())) return player;
    }
    // The persistent scene comes last, so a player in a loaded scene wins.
    if (const Handle<SceneObject> player = PlayerAmong(world().persistentScene().roots())) return player;
    log::warning("No Player found in layer 'Player'.", this);
    return nullptr;
}

void LockTransformRuntime::created() {
    initialPosition = object().position();
    initialRotation = object().rotation();
    initialScale = object().localScale();
}

void LockTransformRuntime::late() {
    // Position and rotation are held in the world but scale against the parent, so a parent's
    // scaling still shows.
    object().place(initialPosition, initialRotation);
    object().setLocalScale(initialScale);
}

void MoveObjects::late() {
    for (const Handle<SceneObject>& one : objectsToMove) {
        // Each object gets the same local position: an offset of 2 at share 0.5 puts it 1 from its
        // parent.
        if (one) one->setLocalPosition(offset * clamp01(offsetTime));
    }
}

DESCRIBE(FollowTarget, Component) {
    FIELDS(Target);
}
DESCRIBE(YAnimator, Component) {
    FIELDS(passedTime, yOffset, speed);
}
DESCRIBE(RandomizeColor, Component) {}
DESCRIBE(InvertYRotationAfterLoad, Component) {}
DESCRIBE(MatchAndInvertPlayerYRotation, InvertYRotationAfterLoad) {}
DESCRIBE(LockTransformRuntime, Component) {}
DESCRIBE(MoveObjects, Component) {
    FIELDS(objectsToMove, offset, offsetTime);
}

}  // namespace QProject
