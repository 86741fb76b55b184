/*
 * Puts a pool of lava on the navigation mesh at the target for 5 seconds. InitLavaSkill looks for
 * the spot and InitLavaFloor spawns the pool; after that it acts just when a collider enters it,
 * as it has no tick of its own.
 */
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunTypes.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

/// A pool of lava that hurts whatever comes to touch it, each time it does.
class LavaFloor : public SkinStrike {
public:
    static constexpr float EXIST_TIME = 5;

    void Init(GunController& gun, double dmg) {
        Start(gun, dmg);
        After(EXIST_TIME, [this] { Despawn(); });
        PlayRumble();
    }

    // The touched collider may be a part of something larger. A zombie is therefore sought from
    // the object upwards, and a thrown thing from its parent upwards, but a breakable on the
    // object itself. The first match takes the hit.
    void triggerEntered(Collider& other) override {
        if (!IsActive) return;
        const SceneObject& thing = other.object();
        if (const auto zombie = thing.componentUpwards<RovivuBase>()) {
            SkillDamage hit = FieryHitOn(*zombie);
            hit.skillType = Skill_Type::Lava;
            // The burn follows the skin's own rate and duration, apart from the damage of the
            // touch.
            hit.burns = {skin.LavaSubDamageRate, skin.LavaBurnDuration};
            zombie->BeHitSkill(hit);
        } else if (const auto breakable = thing.component<ControlDynamicObject>()) {
            // A breakable gets a point and a gun type, but no amount of damage.
            breakable->BeHit(other.closestPoint(Place()), GunType::Lightning);
        } else if (const auto thrown =
                       thing.parent() ? thing.parent()->componentUpwards<OBThrowByRovivu>() : nullptr) {
            thrown->Behit(other.closestPoint(Place()), damage, DamageType::Normal, nullptr, false);
        }
    }
};

static void InitLavaFloor(const SkinTrigger& hit, const Vector3& spot) {
    if (const auto lava = strikes::As<LavaFloor>(hit.Spawn("Skill_Lava", "FX_LavaFloor", spot)))
        lava->Init(hit.gun(), hit.damage * hit.skin().LavaDamageRate);
}

static void InitLavaSkill(const SkinTrigger& hit) {
    // There is no pool for a missing target, for one behind a wall, or where MeshPoint finds no
    // mesh.
    const std::optional<Vector3> spot = strikes::IsHidden(hit) ? std::nullopt : strikes::MeshPoint(hit);
    if (!spot) return;
    InitLavaFloor(hit, *spot);
    SoundManager::PlayAudio2D(EffectID::Lava);
    SkinShots::ShowName(DamageType::Lava);
}

const SkinSkill kLava(DamageType::Lava, SkinSkill::Timed(&SkinSkills::LavaRate, &SkinSkills::LavaDelayMin),
                      InitLavaSkill);

DESCRIBE(LavaFloor, SkinStrike) {}

}  // namespace QProject
