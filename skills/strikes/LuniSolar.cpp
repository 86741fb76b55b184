/*
 * Strikes the field with one flash and then keeps burning the ground around its place.
 * InitLuniSolarSkill puts the strike just above the ground under the target, and Init works out
 * the damages and sets both clocks. A timer calls DoDamage for the flash, while Update counts down
 * to each burn by itself. Both push zombies away from originPos, but measure nearness from the
 * object's place.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// Sun and moon meet: their flash hits the whole field, hardest near them, and the ground there burns on.
class LuniSolar : public SkinStrike {
public:
    static constexpr float DMG_RANGE = 5, DMG_DELAY = 1.5f, RAGDOLL_FORCE = 20000;

    Handle<SceneObject> dmgFx;  ///< authored: template of the flash on each zombie

    // The three damages are each a share of the raw dmg, not of one another.
    void Init(GunController& gun, double dmg, const Vector3& origin) {
        constexpr float kBelow = 2;
        Start(gun, dmg * gun.skin.LuniSolarDamageRate);
        subDamage = dmg * skin.LuniSolarOtherRovivuDamageRate;
        damageByTime = dmg * skin.LuniSolarBurnDamageRate;
        // Lies two units under the target, so zombies at the target's height are pushed upwards as
        // well as outwards.
        originPos = origin + Vector3::down() * kBelow;
        burnInterval = skin.LuniSolarBurnInterval;
        // The first burn waits one interval after the flash: with an interval of 0.5 s the flash
        // comes at 1.5 s and the burn at about 2 s.
        damageTime = DMG_DELAY + burnInterval;
        After(DMG_DELAY, [this] { DoDamage(); });
    }

private:
    void DoDamage() {
        constexpr float kTilt = 45, kSeconds = 1;
        for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
            if (!IsAlive(zombie)) continue;
            const Vector3 place = zombie->object().position();
            const bool isNear = distance(place, Place()) < DMG_RANGE;
            const BulletDamage hit =
                HitFrom(originPos, *zombie, isNear ? damage : subDamage, DamageType::LuniSolar);
            DealSkillHit(*zombie, hit);
            if (zombie->isDead() && !zombie->IsBossType()) {
                const Vector3 push = Quaternion::angleAxis(kTilt, Vector3::right()) * hit.dir;
                zombie->ApplyRagdollByGunForceInSecond(push, place, kSeconds, RAGDOLL_FORCE, false);
            }
            // As a child of the zombie the flash moves along with it. Borrow may return nothing,
            // hence the test.
            if (const Handle<SceneObject> flash = Borrow(dmgFx, place)) flash->setParent(zombie->object());
        }
        PlayBlast();
        player->CameraGrenadesExplose();
    }

    void Update(float deltaTime) override {
        // There is at most one burn per Update, however long the frame was. An interval of 0 burns
        // on each Update once the flash is due. Nothing here ends it: the burning lasts until the
        // strike is despawned.
        if ((damageTime -= deltaTime) >= 0) return;
        damageTime = burnInterval;
        for (const Handle<RovivuBase>& zombie : RovivusWithin(Place(), DMG_RANGE))
            DealSkillHit(*zombie, HitFrom(originPos, *zombie, damageByTime, DamageType::LuniSolar));
    }

    double subDamage = 0, damageByTime = 0;  ///< far from it; of a burn
    float burnInterval = 0, damageTime = 0;  ///< seconds between two burns, and to the next one
    Vector3 originPos;                       ///< from where hits push
};

static void InitLuniSolarSkill(const SkinTrigger& hit) {
    constexpr float kOverGround = 0.1f, kForRocky = 1.5f;
    const std::optional<Vector3> ground = hit.target ? strikes::GroundPoint(*hit.target) : std::nullopt;
    if (!ground) return;
    const auto eclipse = strikes::As<LuniSolar>(
        hit.Spawn("LuniSolar", "FX_Lunisolar_Skill", *ground + Vector3::up() * kOverGround));
    if (!eclipse) return;
    // The target's own position is passed, not the ground found above, which can lie far below a
    // zombie that hangs from a ceiling.
    eclipse->Init(hit.gun(), hit.damage, hit.target->object().position());
    // This does not widen the hit, as DMG_RANGE is compared with plain world distances.
    eclipse->object().setLocalScale(Vector3::one() * (strikes::IsRocky(*hit.target) ? kForRocky : 1));
    SkinShots::ShowName(DamageType::LuniSolar);
}

const SkinSkill kLuniSolar(DamageType::LuniSolar,
                           SkinSkill::Timed(&SkinSkills::LuniSolarRate, &SkinSkills::LuniSolarDelay),
                           InitLuniSolarSkill);

DESCRIBE(LuniSolar, SkinStrike) {
    FIELDS(dmgFx);
}

}  // namespace QProject
