/*
 * Moves a crossbow arrow along its path, and leaves separate arrows sticking in what a shot has
 * hit. Init sets the path, place, size and collider; then frame advances the arrow until the path
 * ends or its gun is gone, and hands it back to the effect pool. As the object is used again, Init
 * must reset whatever a former flight has left. The sticking arrows come from the pool too,
 * through static methods that need no flying arrow.
 */
#include "battle/weapons/projectiles/Arrow.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/ArrowFX.h"
#include "battle/weapons/projectiles/ArrowInEnv.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/CDebug.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- Its flight -------------------------------------------------------------------------------------------

void Arrow::Init(const Payload& shot, int indexOrbit, bool hasMystic, const Handle<Material>& mythMat) {
    constexpr float kTrailWidth = 0.2f;
    GunController& gun = *shot.gun;
    payload = shot;
    kills = 0;
    mythMaterial = mythMat;
    // Comes before the scale is set, because an empty path makes the arrow zero in size and so
    // unseen.
    path.Begin(gun.GetOrbitCrossBow(indexOrbit), lifeTime);
    Place(indexOrbit);
    object().setLocalScale(path.pos.empty() ? Vector3::zero() : Vector3::one() * gun.gunConfig->arrowSize);
    boxCollider = object().component<BoxCollider>();
    StretchVolume(0);
    boxCollider->setEnabled(!IsArrowEventMission());
    if (trail) trail->width = gun.gunConfig->arrowTrailSize * kTrailWidth;
    hasMysticEff = hasMystic;
    if (const Handle<ArrowFX> effect = hasMystic ? gun.InitMysticEf(object().position()) : nullptr)
        effect->Init(indexOrbit);
    hitRovivu = nullptr;
    PopIn();
}

void Arrow::Place(int indexOrbit) {
    const GunController& gun = *payload.gun;
    const SceneObject& eye = gun.playerController->mainCamera->object();
    // The main line starts at the camera and the others at directionLineForCrossbow; without that
    // object, all start at the camera.
    const bool isMain = indexOrbit == kMainLine || !gun.directionLineForCrossbow;
    fromPoint = isMain ? eye.position() : gun.directionLineForCrossbow->position();
    object().place(fromPoint, isMain ? eye.rotation() : gun.playerController->object().rotation());
}

/// Its volume reaches back over the way of the last frame.
void Arrow::StretchVolume(float step) {
    constexpr float kUnit = 1.0f / 300;  // metres
    constexpr float kWidth = 50, kLength = 135, kMiddle = 60;
    // A step of 0.9 metres is 270 units, so the centre moves from 60 to 60 - 67.5 = -7.5. The
    // front stays at 127.5 whatever the step, and only the back grows. Steps up to 0.45 metres
    // keep the length of 135.
    const float length = std::max(step / kUnit, kLength);
    boxCollider->setCenter(Vector3(0, 0, kMiddle - (length - kLength) / 2) * kUnit);
    boxCollider->setSize(Vector3(kWidth, kWidth, length) * kUnit);
}

void Arrow::PopIn() {
    constexpr float kSize = 2, kSeconds = 0.005f;
    if (trail) {
        trail->clear();
        trail->object().setActive(false);
    }
    arrowMesh->setLocalScale(Vector3::zero());
    // The streak returns only when the mesh has its size, so none is drawn from the arrow's former
    // place. The trail is captured by copy and may be null.
    tweenScale(arrowMesh, kSize, kSeconds).onComplete([streak = trail] {
        if (streak) streak->object().setActive(true);
    });
}

void Arrow::frame() {
    if (payload.gun) {
        // The distance covered in this frame sets the length of the volume.
        StretchVolume(path.Advance(object()));
        if (path.GoesOn()) return;
    }
    EffectPoolManager::DeSpawnEff(object());
}

void Arrow::contactBegan(const Contact& contact) {
    CDebug::Log(contact.other.object().name());
}

bool Arrow::IsArrowEventMission() {
    const MissionType mission = QSystem::instance()->missiontype();
    return mission == MissionType::CrossbowEventTrialTarget ||
           mission == MissionType::CrossbowEventTrialBullseye;
}

// --- Mystic hits ------------------------------------------------------------------------------------------

void Arrow::CreateMysticEff() {
    if (!hitRovivu) return;
    SceneObject& zombie = hitRovivu->object();
    if (const auto effect = EffectPoolManager::SpawnFx(EffectID::Mystic_Hit, zombie, zombie.position()))
        effect->setLocalScale(Vector3::one());
}

void Arrow::StartEffDisappear() {
    start(ShowMysticLater());
}

Routine Arrow::ShowMysticLater() {
    // hitRovivu is read after the delay, so the effect goes to the zombie held then, or nowhere if
    // there is none.
    co_await seconds(DelayEffMystic);
    CreateMysticEff();
}

// --- Arrows that stick ------------------------------------------------------------------------------------

namespace {

/// Arrows in walls don't stand in a row.
Quaternion Askew(const Quaternion& aim) {
    const auto shift = [](float part) { return part + sharedRandom().range(-0.15f, 0.15f); };
    // Shifting the parts separately breaks the unit length that a rotation needs, so the result is
    // normalized.
    return Quaternion{shift(aim.x), shift(aim.y), shift(aim.z), shift(aim.w)}.normalized();
}

}  // namespace

void Arrow::CreateArrowInEnv(const Handle<GunController>& gun, const Vector3& hitPoint,
                             const Handle<SceneObject>& parent, bool showEffect, const Vector3& scale,
                             const Handle<RovivuBase>& zombie, const Handle<Material>& mythMat) {
    constexpr Vector3 kSize = {1.4f, 1.4f, 1.8f};
    constexpr float kOnBoss = 1.75f, kQuivers = 0.2f;  // as large; seconds
    const Vector3 around = parent->worldScale();
    // One axis of zero is enough to make the product zero, and the scale below divides by each
    // axis. Checked before the spawn, so no arrow is taken from the pool in vain.
    if (around.x * around.y * around.z == 0) return;  // a part that has been shot off
    const Handle<SceneObject> stuck = EffectPoolManager::SpawnEff(gun->strEffectArrowInEnv);
    if (!stuck) return;
    stuck->setParent(parent);
    const Quaternion aim = gun->object().rotation();
    stuck->place(hitPoint, zombie ? aim : Askew(aim));
    stuck->component<ArrowInEnv>()->Init(showEffect, scale, mythMat);
    const Vector3 size = kSize * (zombie && zombie->IsBoss() ? kOnBoss : 1);
    // Dividing by the parent's scale cancels it: under a parent of scale 2, a width of 1.4 is set
    // as 0.7 and still looks 1.4 wide. On a boss the width is 1.4 * 1.75 = 2.45.
    stuck->setLocalScale({size.x / around.x, size.y / around.y, size.z / around.z});
    kickRotation(stuck, sharedRandom().insideUnitSphere().normalized(), kQuivers, 10, 1);
}

void Arrow::RemoveAllArrowInEnv(const Handle<SceneObject>& root) {
    // Inactive objects are included, so arrows on hidden parts are found as well.
    const List<Handle<ArrowInEnv>> arrows = root ? root->componentsBelow<ArrowInEnv>(Include::Inactive)
                                                 : world().all<ArrowInEnv>(Include::Inactive);
    for (const Handle<ArrowInEnv>& arrow : arrows) {
        if (arrow->object().name().starts_with("Arrow")) arrow->GoBack();
    }
}

DESCRIBE(Arrow, Component) {
    FIELDS(lifeTime, trail, arrowMesh, DelayEffMystic);
}

}  // namespace QProject
