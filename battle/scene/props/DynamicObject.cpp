/*
 * Makes props react to whoever comes near, by looking into a box at intervals instead of waiting
 * for contacts. DynamicObject looks for zombies and leaves the answer to OnCollision(), which
 * plays a clip once or again and again. ObjectPlayPhysicOnce stands apart with its own countdown,
 * reacts to the hero too, and lets its pieces fall. Each reaction is also told to Happening under
 * the object's name.
 */
#include "battle/scene/props/DynamicObject.h"

#include <algorithm>

#include "battle/gameplay/Happening.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"

namespace QProject {

namespace {

/// The first one in the inner half of a box.
Handle<Collider> FindIntruder(const Handle<BoxCollider>& box, LayerMask layers) {
    if (!box) return nullptr;
    const Bounds bounds = box->bounds();
    Handle<Collider> found[1];
    // A quarter of the size on either side of the centre covers the middle half: of a box 4 wide,
    // the inner 2. One slot is enough, since a single intruder sets the prop off.
    physics().overlapBox(found, bounds.center(), bounds.size() / 4, layers);
    return found[0];
}

}  // namespace

void DynamicObject::created() {
    box = object().componentBelow<BoxCollider>();
}

void DynamicObject::Check() {
    // With the countdown at zero, step() looks at once instead of waiting out TimeUpdate.
    timeCheck = 0;
    step();
}

void DynamicObject::step() {
    timeCheck -= clock().deltaTime();
    if (timeCheck > 0) return;
    timeCheck = TimeUpdate;
    if (const auto zombie = FindIntruder(box, maskOf({kLayerRovivu})))
        OnCollision(zombie, zombie->object().position());
}

void ObjectPlayAnimOnce::OnCollision(const Handle<Collider>&, const Vector3&) {
    if (!AnimationRef) return log::error("AnimationRef null " + object().name());
    // The order matters: while a clip is running the count is not raised.
    if (AnimationRef->isPlaying() || count++ > 0) return;
    AnimationRef->play();
    Happening::Tell(HappeningKind::Prop, object().name());
}

void ObjectPlayAnimOnce::OnEnd() {
    for (const Handle<NavObstacle>& obstacle : object().componentsBelow<NavObstacle>()) obstacle->cuts = true;
}

void ObjectPlayAnimMoreThanOnce::OnCollision(const Handle<Collider>&, const Vector3&) {
    if (!AnimationRef || AnimationRef->isPlaying()) return;
    // The count rises even if no clip matches, so a prop without a "First" clip goes on to "Loop"
    // at the next look that finds somebody.
    const std::string_view wanted = count++ == 0 ? "First" : "Loop";
    const ClipState* found = nullptr;
    AnimationRef->forEachState([&](const ClipState& clip) {
        if (!found && clip.name().find(wanted) != std::string::npos) found = &clip;
    });
    if (!found) return;
    AnimationRef->play(found->name());
    Happening::Tell(HappeningKind::Prop, object().name());
}

void ObjectPlayPhysicOnce::created() {
    box = object().componentBelow<BoxCollider>();
}

void ObjectPlayPhysicOnce::step() {
    constexpr float kBetweenLooks = 0.1f;
    timeCheck -= clock().deltaTime();
    if (timeCheck > 0 || isPlayed) return;
    timeCheck = kBetweenLooks;
    if (FindIntruder(box, maskOf({kLayerRovivu, kLayerHero}))) FallApart();
}

void ObjectPlayPhysicOnce::FallApart() {
    constexpr float kFalls = 3;  // seconds; what lies costs nothing any more
    const auto distanceOf = [](const Handle<Body>& piece) {
        // Measured from the origin of the piece's parent, so the pieces should hang around that
        // point.
        return piece->object().localPosition().length();
    };
    List<Handle<Body>> pieces = object().componentsBelow<Body>();
    // The outermost pieces are let loose first; those at equal distance keep their order.
    std::ranges::stable_sort(pieces, std::greater(), distanceOf);
    for (const Handle<Body>& piece : pieces) {
        piece->setKinematic(false);
        // Without a radius the pieces simply drop, and the division below is never by zero.
        if (RadiusForce <= 0) continue;
        // The push fades with distance: with RadiusForce 4, a piece at 1 gets three quarters of
        // Force, and one at 4 or beyond gets none.
        const float share = std::max(RadiusForce - distanceOf(piece), 0.0f) / RadiusForce;
        piece->push(object().forward() * (Force * share));
    }
    // The list is captured by value because the local one is gone when the call comes.
    callAfter(&object(), kFalls, [pieces] {
        for (const Handle<Body>& piece : pieces) piece->setKinematic(true);
    });
    isPlayed = true;
    Happening::Tell(HappeningKind::Prop, object().name());
}

DESCRIBE_ENUM(ObjectAnimType, None, Hole, Dumpster);
DESCRIBE(DynamicObject, Component) {
    FIELDS(AnimationRef, TimeUpdate, objectAnimType, Hp);
}
DESCRIBE(ObjectPlayAnimOnce, DynamicObject) {
    OPERATIONS(OnEnd);
}
DESCRIBE(ObjectPlayAnimMoreThanOnce, DynamicObject) {}
DESCRIBE(ObjectPlayPhysicOnce, Component) {
    FIELDS(RadiusForce, Force);
}

}  // namespace QProject
