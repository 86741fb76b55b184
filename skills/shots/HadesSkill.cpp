/*
 * Burns what enters the trigger of the object it sits on. Init comes first, since contacts do
 * nothing until there is a player. Each contact is tried in order as a zombie, as scenery and as
 * something a zombie threw, and the first that fits takes the hit.
 */
#include "skills/shots/HadesSkill.h"

#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

void HadesSkill::Init(const Vector3& /*des*/, double dmg, DamageType damageType,
                      const Handle<PlayerController>& playerController) {
    constexpr float kVolume = 4;
    damage = dmg;
    damType = damageType;
    player = playerController;
    // Cleared here so that a second Init on the same object starts its counts afresh.
    kills = 0;
    countHit = false;
    SoundManager::PlayAudio2D(EffectID::HadesLava, 0, kVolume);
}

void HadesSkill::triggerEntered(Collider& other) {
    if (!player) return;
    const Vector3 place = object().position();
    const Handle<SceneObject> parent = other.object().parent();
    if (const Handle<RovivuBase> zombie = SkinShots::ZombieOf(other)) {
        zombie->BeHitSkill(
            SkinShots::HitFrom(place, *zombie, player, damage, Skill_Type::Hades, AnimSkill::Fire));
        // The first zombie since Init counts as a hit of the gun; the exchange leaves the flag
        // set, so later ones don't.
        if (!std::exchange(countHit, true)) player->gun->BulletHitRovivu();
    } else if (const auto scenery = other.object().component<ControlDynamicObject>()) {
        scenery->BeHit(other.closestPoint(place), GunType::Lightning);
    } else if (const auto thrown = parent ? parent->componentUpwards<OBThrowByRovivu>() : nullptr) {
        thrown->Behit(other.closestPoint(place), damage, damType, nullptr, false);
    }
}

DESCRIBE(HadesSkill, Component) {}

}  // namespace QProject
