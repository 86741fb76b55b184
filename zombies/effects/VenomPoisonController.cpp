/*
 * Fades an overlay in when venom hits and out again afterwards. Setup() only raises the target;
 * frame() moves blurAmount up to it, then down, and UpdateBlur() writes it to the material. When
 * the battle or the game ends, frame() destroys the overlay.
 */
#include "zombies/effects/VenomPoisonController.h"

#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

Handle<VenomPoisonController> VenomPoisonController::Instance() {
    Handle<VenomPoisonController>& instance = sessionState<Handle<VenomPoisonController>>();
    if (instance) return instance;
    const Handle<SceneObject> overlay = EffectPoolManager::SpawnEff("Prefab/Rovivu/VenomPoison");
    overlay->place({}, Quaternion::identity());
    instance = overlay->component<VenomPoisonController>();
    instance->Init();
    return instance;
}

void VenomPoisonController::Init() {
    blurAmount = targetBlur = 0;
    UpdateBlur();
    blurMat->set("_ColorStrength", 1.0f);
}

void VenomPoisonController::UpdateBlur() {
    blurMat->set("_Alpha", blurAmount);
}

void VenomPoisonController::Setup(const Vector3& pos) {
    constexpr float kOfAHit = 0.2f, kThickest = 0.75f;
    object().setPosition(pos);
    // At zero or below the venom has cleared, though the object may not be hidden yet. Starting
    // again from 0 spares a hit at -1.5 the climb back before it can be seen.
    if (blurAmount <= 0) {
        blurAmount = targetBlur = 0;
        object().setActive(true);
    }
    isUp = true;
    // Two quick hits on clear eyes aim for 0.4; from 0.75 on, more hits add nothing to the target.
    targetBlur = std::min(targetBlur + kOfAHit, kThickest);
    UpdateBlur();
}

void VenomPoisonController::frame() {
    constexpr float kHiddenAt = -2;
    const SystemState& state = QSystem::instance()->state;
    if (state.endBattle || state.isGameEnded) return destroy(&object());
    const float change = TimeScaleManager::ScaleDeltaTime() * speed;
    if (isUp) {
        blurAmount += change;
        isUp = blurAmount < targetBlur;
    }
    // The target follows the fall, so a hit at 0.3 aims for 0.5 and not for the old peak plus 0.2.
    if (!isUp) targetBlur = blurAmount -= change;
    UpdateBlur();
    if (blurAmount <= kHiddenAt) object().setActive(false);
}

DESCRIBE(VenomPoisonController, Component) {
    FIELDS(blurMat, speed);
}

}  // namespace QProject
