/*
 * Turns a zombie into a stronger one in the middle of its life. StartAction picks the meshes for
 * the level he starts with; later the transform state plays the effect and then calls
 * TransformDone, which swaps his record and sets up parts, hit points, speed and looks again on
 * the same object. LevelState decides the shown meshes and modelLevel, so it must be set before
 * SetLevelState is called.
 */
#include "zombies/kinds/humanoids/RovivuDoctorNew.h"

#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/base/Measures.h"
#include "zombies/equipment/RovivuEquipmentNew.h"
#include "zombies/walker/Burst.h"

namespace QProject {

namespace {

constexpr int kTopDoctor = 3;

}  // namespace

void RovivuDoctorNew::created() {
    Burst::Prepare(Eff_Transform);
    RovivuNormalNew::created();
}

bool RovivuDoctorNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    if (zbLevel == kTopDoctor) LevelState = kTopDoctor;  // whatever he holds
    SetLevelState();
    GetSkinnedMeshFromChild();
    return true;
}

void RovivuDoctorNew::SetLevelState() {
    // States other than 2 and 3 show the first shape, so a state of 0 gives level 1.
    modelLevel = LevelState == 2 || LevelState == kTopDoctor ? LevelState : 1;
    for (int level = 1; const auto* meshes : {&Lv1Meshes, &Lv2Meshes, &Lv3Meshes}) {
        // Goes through all three lists, so the meshes of the former shape are hidden in the same
        // pass that shows the new ones.
        for (const Handle<SkinnedRenderer>& mesh : *meshes) mesh->object().setActive(level == modelLevel);
        ++level;
    }
    if (modelLevel != kTopDoctor) return;
    equipmentState = EquipmentState::R_LaboratoryContainer;
    animator->setFloat(QAnimParam::EquipmentState, float(equipmentState));
    animator->setBool(QAnimParam::IsLockBehit, true);
    animator->setBool(QAnimParam::IsLockBehitSkill, true);
}

void RovivuDoctorNew::TransformPlayEffect() {
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(Eff_Transform);
    if (!effect) return;
    effect->setPosition(object().position());
    effect->setLocalScale(EffectScaleOf(object()));
}

void RovivuDoctorNew::TransformDone() {
    constexpr float kRoarDelay = 0.75f;
    // He may have died while the clip was playing, and a dead doctor must not get fresh hit
    // points.
    if (isDead()) return;
    if (rovivuEquipmentNew) rovivuEquipmentNew->ForcedDropItem(EquipmentTypeNew::R_LaboratoryContainer);
    const Shared<RovivuRecord> row = ConfigManager::instance().configRovivu()->GetRovivuRecord(kChangedRow);
    // Checked before his record, hit points and meshes are touched: without the row he stays in
    // his old shape, though the flask has already been told to drop.
    if (!row) return log::error("There is no zombie for the doctor to turn into", this);
    // One pitch for both sounds, so that the delayed roar keeps the voice of the first cry.
    const float pitch = RandomPitch(-1, 1);
    PlaySound3D(EffectID::DocReady, pitch);
    PlaySound3D(EffectID::DocTransform, pitch, kRoarDelay);

    // The new row is in place before the steps that set up parts, hit points and speed, so none of
    // them can work from the old one.
    rovivuID = kChangedRow;
    rovivuConfig = row;
    zbLevel = LevelState = row->level;
    animator->rootMotion = row->applyRootMotion;
    object().setLocalScale(row->scale);
    RestoreParts();
    SetupRovivuHP();
    listHpShow.clear();
    indexShowHPBar = 0;
    SetLevelState();
    UpdateLevelState(1);
    SoundManager::RemoveLoopSoundRovivu(this);
    SetOriginalSpeed(row->rovivuSpeed);
    CalcularMoveSpeed();
    // Comes after SetLevelState, which has just changed the meshes that are active.
    GetSkinnedMeshFromChild();
    using Param = QAnimParam;
    // Must stay behind SetLevelState: for level 3 that call locks flinching, and this loop opens
    // it again. One who starts at level 3 doesn't pass through here and keeps the locks.
    for (const NameId flag : {Param::InBlockStep, Param::IsDropEquipment, Param::IsLockBehit, Param::IsBehit,
                              Param::IsBehitSkill, Param::IsLockBehitSkill}) {
        animator->setBool(flag, false);
    }
}

DESCRIBE(RovivuDoctorNew, RovivuNormalNew) {
    FIELDS(Lv1Meshes, Lv2Meshes, Lv3Meshes);
}

/// Writhes and changes.
class OnTransform : public ZombieState {
public:
    Vector2 normalizedTimes;  ///< of the effect, and of the change

private:
    Moment effect, change;

    void Enter(Animator&, const StateInfo&, int) override {
        effect.Reset(normalizedTimes.x);
        change.Reset(normalizedTimes.y);
    }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        const auto doctor = zombie.as<RovivuDoctorNew>();
        if (!doctor || animator.isInTransition(layer)) return;
        // The return leaves the change for a later update, even when a long frame has passed both
        // shares, so the effect is placed and scaled by the body before the change.
        if (effect.Comes(state)) return doctor->TransformPlayEffect();
        if (change.Comes(state)) doctor->TransformDone();
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // Also done when the clip is cut short before the change, so that the block doesn't
        // outlast this state.
        animator.setBool(QAnimParam::InBlockStep, false);
    }
};
DESCRIBE(OnTransform, ZombieState) {
    FIELDS(normalizedTimes);
}

}  // namespace QProject
