/*
 * Keeps an arrow where it has struck until its time runs out, then hands it back to its pool. The
 * authored life time and material are saved once on creation, because Init overwrites both at each
 * reuse.
 */
#include "battle/weapons/projectiles/ArrowInEnv.h"

#include <limits>

#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/economy/Items.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"

namespace QProject {

void ArrowInEnv::created() {
    tempLifeTime = lifeTime;
    if (arrowMainMesh) plainMaterial = arrowMainMesh->sharedMaterial();
    if (effects) effects->setActive(false);
}

void ArrowInEnv::Init(bool showEffects, const Vector3& scale, const Handle<Material>& mythMat) {
    const Handle<QSystem> system = QSystem::instance();
    const bool stays = system->missiontype() == MissionType::CrossbowEventTrialBullseye;
    // A frame's delta is too small to change the largest float, so in this trial the countdown
    // never ends.
    lifeTime = currentTime = stays ? std::numeric_limits<float>::max() : tempLifeTime;
    if (effects) effects->setActive(showEffects);
    const Shared<UpgradeWeaponRecord> gun =
        system->items.GetCurEquipedGun(DataPlayerDefault::Default_SlotEqui1);
    object().setLocalScale(scale * (gun ? gun->arrowSize : 1));
    // Without a myth material the saved one returns, so an earlier use leaves no look behind.
    if (arrowMainMesh) arrowMainMesh->setMaterial(mythMat ? mythMat : plainMaterial);
}

void ArrowInEnv::frame() {
    if (currentTime <= 0) return GoBack();
    currentTime -= TimeScaleManager::ScaleDeltaTime();
}

void ArrowInEnv::GoBack() {
    // A tween still running would go on changing the pooled object.
    tweensOf(&object()).stop();
    if (pool) pool->giveBack(object());
}

DESCRIBE(ArrowInEnv, Component) {
    FIELDS(lifeTime, effects, arrowMainMesh);
}

}  // namespace QProject
