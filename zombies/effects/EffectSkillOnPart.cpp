/*
 * Shows effects on this object, one for each skill, spawned from the pool at first use and then
 * only switched off and on. PlayEffect first decides whether this place may show the skill, then
 * fits the effect to the object. For fire, ice and toxic that depends on a flag which started()
 * can set from the object's name.
 */
#include "zombies/effects/EffectSkillOnPart.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

bool EffectSkillOnPart::IsShownInTheMiddle(Skill_Type skill) {
    return skill == Skill_Type::Fire || skill == Skill_Type::Ice || skill == Skill_Type::FireEnvir ||
           skill == Skill_Type::FireMiniGrenade || skill == Skill_Type::Toxic;
}

void EffectSkillOnPart::started() {
    constexpr std::array kMiddles = {"Bip001 Spine1",         "ZM_Eff_Fly",    "Boomer_FastCollider",
                                     "Desmodus_FastCollider", "Bip002 Spine2", "ToadHead_FastCollider",
                                     "Bip001 Spine",          "Bone001"};
    // Only ever switches the flag on, so one that was already set stays set under any name.
    if (std::ranges::find(kMiddles, object().name()) != kMiddles.end()) isCanEffIce = true;
}

bool EffectSkillOnPart::IsBoss() const {
    const Handle<RovivuBase> zombie = object().componentUpwards<RovivuBase>();
    return zombie && (zombie->IsBoss() || zombie->ROVIVU_TYPE() == RovivuModel::Queen2024);
}

void EffectSkillOnPart::PlayEffect(Skill_Type skill, float size, float rootSize, bool force) {
    // Ice on an object without the flag shows nothing, while a skill outside the list passes
    // there. Bosses show nothing unless forced.
    if (!force && (IsBoss() || (IsShownInTheMiddle(skill) && !isCanEffIce))) return;
    Handle<SceneObject> effect = dicGOEff.get(skill);
    if (!effect) {
        const Shared<ConfigSkillSpAbEff> effects = ConfigManager::instance().configSkillSpAbEff();
        const std::string path = effects ? effects->GetSkillSpAbEff(skill, StepSkill::Step4) : std::string();
        if (!path.empty()) effect = EffectPoolManager::SpawnEff(path);
        // Nothing is stored on failure, so the next call tries again.
        if (!effect) return;
        dicGOEff.set(skill, effect);
    }
    // A kept effect is placed and sized anew too, since the sizes may differ from the last call.
    effect->setParent(object());
    effect->setLocalPosition({});
    effect->setRotation(Quaternion::identity());
    effect->setLocalScale(Vector3::one() * rootSize);
    if (const Handle<ParticleSystem> particles = effect->component<ParticleSystem>()) particles->size = size;
    effect->setActive(true);
}

void EffectSkillOnPart::StopEffect(Skill_Type skill) {
    // It stays in the map, ready for the next PlayEffect.
    if (const Handle<SceneObject> effect = dicGOEff.get(skill)) effect->setActive(false);
}

void EffectSkillOnPart::StopEffect() {
    for (const auto& [skill, effect] : dicGOEff) {
        if (effect) effect->setActive(false);
    }
}

DESCRIBE(EffectSkillOnPart, Component) {
    FIELDS(isCanEffIce);
}

}  // namespace QProject
