/*
 * Counts hits and health phases for one piece of the vehicle, and holds the steps by which its
 * kinds come apart. started() collects the neighbours on the same object; the phase methods then
 * move the counters on and switch hit detection off through StopDetecting. FallToGround and
 * BlowAway both begin with EnablePhysics, which frees the body. Once isDestroyed is set, the
 * damage colours no longer start.
 */
#include "zombies/kinds/special/HumveeComponent.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/Tween.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

void HumveeComponent::started() {
    isDestroyed = false;
    zbDetectOnHit = object().component<RovivuPartDetectOnHit>();
    col = object().component<Collider>();
    hinge_Joint = object().component<Joint>();
    wheelCollider = object().component<SphereCollider>();
    rgBody = object().component<Body>();
    animator = object().component<Animator>();
    audSource = object().component<SoundSource>();
    if (!meshRenderer) meshRenderer = object().component<MeshRenderer>();
}

// With Max_BehitCount at 3 the third hit stops the detection. A piece that is already destroyed,
// or may not be disabled, just goes on counting.
void HumveeComponent::SetPhaseBehit() {
    if (++Current_BehitCount >= Max_BehitCount && !isDestroyed && canBe_Disable) StopDetecting();
}

void HumveeComponent::SetPhaseDestroy(double hpThreshold) {
    if (Current_DestroyPhase >= Max_DestroyPhase) return;
    const bool hasThreshold = Current_DestroyPhase < lst_HPThreshold.size();
    if (hasThreshold && hpThreshold > lst_HPThreshold[Current_DestroyPhase]) return;
    if (++Current_DestroyPhase == Max_DestroyPhase) isDestroyed = true;
    if (canBe_Disable) StopDetecting();
}

void HumveeComponent::SetPhaseExplosion(const Vector3& /*explosionPos*/) {
    StopDetecting();
}

void HumveeComponent::EnablePhysics(bool isLoose) {
    if (!rgBody) return;
    rgBody->setKinematic(!isLoose);
    rgBody->usesGravity = isLoose;
}

void HumveeComponent::StopDetecting() {
    if (!zbDetectOnHit) return;
    zbDetectOnHit->setEnabled(false);
    zbDetectOnHit->DisableDetect();
}

void HumveeComponent::FallToGround() {
    EnablePhysics(true);
    object().setLayer(kLayerGround);
}

void HumveeComponent::BlowAway(float force, const Vector3& center, float upwards) {
    constexpr float kRadius = 100;
    // The body has to leave kinematic mode before the blast, since forces don't move a kinematic
    // body.
    EnablePhysics(true);
    if (rgBody) rgBody->explode(force, center, kRadius, upwards);
}

void HumveeComponent::ShowBroken() {
    orignal_Object->setActive(false);
    broken_Object->setActive(true);
}

void HumveeComponent::TakeDamageChangeColor() {
    if (!isDestroyed && meshRenderer) Flash(*meshRenderer);
}

void HumveeComponent::TakeDamageChangeEmission() {
    if (!isDestroyed && meshRenderer) Glow(*meshRenderer, 1.5f);
}

// The tint starts from the current colour but ends on white, so a flash begun while another is
// half red doesn't keep that red.
void HumveeComponent::Flash(MeshRenderer& mesh) {
    constexpr float kSeconds = 0.25f;
    const Handle<Material> paint = mesh.ownMaterial();
    const auto tint = [paint](const Color& color) { paint->setColor(color); };
    tweenBetween(Handle<MeshRenderer>(&mesh), paint->color(), {1, 0, 0, 1}, kSeconds, tint)
        .onComplete([tint] { tint(Color::white()); });
}

void HumveeComponent::Glow(MeshRenderer& mesh, float brightness) {
    constexpr float kDelay = 3;
    const Handle<Material> paint = mesh.ownMaterial();
    const auto shine = [paint](const Color& color) { paint->set("_EmissionColor", color); };
    const Color goal = {brightness, brightness, brightness, brightness};
    tweenBetween(Handle<MeshRenderer>(&mesh), paint->color("_EmissionColor"), goal, 1, shine)
        .loops(-1)
        .delay(kDelay);
}

DESCRIBE(HumveeComponent, Component) {
    FIELDS(explosionEff, orignal_Object, broken_Object, Max_DestroyPhase, lst_HPThreshold, Max_BehitCount,
           canBe_Disable, meshRenderer);
}

}  // namespace QProject
