/*
 * Keeps a shadow on the ground under the feet of its parent body. FindGround, run each time the
 * interval is over, sets the goals desup and desposition; late glides the object toward them in
 * between. Without ground the shadow is shrunk to nothing rather than switched off, so late goes
 * on searching. The object must be a child of the body it belongs to.
 */
#include "zombies/body/ShadowController.h"

#include "core/TimeScaleManager.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/math/SmoothDamp.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"

namespace QProject {

namespace {

constexpr int kQueue = 2450;  // after the ground, before what is seen through
constexpr float kGlide = 0.1f;
constexpr float kMeshReach = 1, kMeshShift = 0.3f;  // metres in which the walkable mesh is the ground

float FlatDistance(const Vector3& a, const Vector3& b) {
    return distance(a, {b.x, a.y, b.z});
}

}  // namespace

void ShadowController::created() {
    // Must be taken before the first search, which may set the scale to zero.
    if (beginScale == Vector3()) beginScale = object().localScale();
    const Handle<Material> material = MeshRendererRef ? MeshRendererRef->sharedMaterial() : nullptr;
    if (material) material->setQueue(kQueue);
}

Vector3 ShadowController::MiddleOfFeet() const {
    Vector3 sum;
    int count = 0;
    for (const Handle<SceneObject>& foot : Transforms) {
        if (!foot) continue;
        sum += foot->position();
        ++count;
    }
    return count > 0 ? sum / float(count) : object().parent()->position();
}

void ShadowController::late() {
    const Handle<SceneObject> body = object().parent();
    if (!body || !MeshRendererRef || !MeshRendererRef->isEnabled()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    counter -= delta;
    if (counter <= 0) {
        counter = interval;
        FindGround();
    }
    const Vector3 up = object().up();
    const Vector3 nextUp = smoothDamp(up, desup, currentVelocityup, kGlide, delta);
    object().setRotation(Quaternion::fromTo(up, nextUp) * object().rotation());
    const Vector3 angles = object().localEulerAngles();
    // Turning from one up to the next can add heading, so the local y angle is set back to 0 and
    // the shadow keeps facing with the body.
    object().setLocalEulerAngles({angles.x, 0, angles.z});
    // A zero interval or a forced update skips the glide in place; the tilt still glides.
    object().setPosition(interval <= 0 || foredUpdate ? desposition
                                                      : smoothDamp(object().position(), desposition,
                                                                   currentVelocityposition, kGlide, delta));
}

void ShadowController::FindGround() {
    const SceneObject& body = *object().parent();
    const Vector3 feet = MiddleOfFeet(), from = feet + Vector3::up() * offsetY;
    const auto ground = physics().ray(from, -body.up(), high, maskOf({kLayerGround, kLayerNavMesh}));
    IsShow = ground.has_value();
    if (!ground) {
        desup = body.up();
        desposition = {from.x, body.position().y + body.up().y * offsetY, from.z};
        // The goals are set before this, as a change of scale makes SetLocalScale jump to
        // desposition.
        return SetLocalScale({});
    }
    desup = ground->normal;
    Vector3 point = ground->point;
    const auto walkable = navigation().nearestPoint(point, kMeshReach);
    // A walkable point 0.2 aside replaces the ray's, one 0.5 aside does not; height plays no part.
    if (walkable && FlatDistance(from, *walkable) < kMeshShift) point = *walkable;
    desposition = point + Vector3::up() * offsetY;
    SetLocalScale(beginScale);
}

void ShadowController::SetLocalScale(const Vector3& val) {
    // Jumps only when the scale changes, as when the shadow appears or vanishes; doing so at each
    // search would undo the glide.
    if (object().localScale() == val) return;
    object().setLocalScale(val);
    JumpToGoal();
}

void ShadowController::JumpToGoal() {
    desup = object().parent()->up();
    object().setUp(desup);
    object().setPosition(desposition);
    // Old speeds would otherwise carry the shadow past the place it has just been set to.
    currentVelocityup = currentVelocityposition = {};
}

void ShadowController::EnableShadow(bool showShadow) {
    if (!MeshRendererRef || MeshRendererRef->isEnabled() == showShadow) return;
    MeshRendererRef->setEnabled(showShadow);
    IsShow = showShadow;
    // Makes the late call below search for ground at once. When hiding, that call returns early at
    // the disabled renderer.
    if (showShadow) counter = 0;
    const SceneObject& body = *object().parent();
    const Vector3 feet = MiddleOfFeet();
    desposition = {feet.x, body.position().y + body.up().y * offsetY, feet.z};
    JumpToGoal();
    late();
}

void ShadowController::ForedUpdateShadow(bool val) {
    foredUpdate = val;
    if (val) counter = 0;
}

DESCRIBE(ShadowController, Component) {
    FIELDS(MeshRendererRef, Transforms, offsetY, high, interval);
}

}  // namespace QProject
