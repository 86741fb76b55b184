/*
 * Lays a pool on walkable ground near the target, which catches zombies in reach and hurts those
 * it has caught about once a second. After Init everything follows from age in Update: the ticks,
 * the shark and the end. The trigger rolls whether the pool is special, because that also picks
 * the effect to spawn; a special pool reaches further, lasts longer and adds one bite.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

/// Water that holds zombies, draws walkers in and hurts them each second. In the special one a shark comes
/// last.
class WhirlPool : public SkinStrike {
public:
    float TIME_IN_DAMAGE = 5.1f, TIME_MEGADOLON = 5.5f, LIFT_TIME = 7;  ///< authored; seconds from its start

    void Init(GunController& gun, double dmg, bool special) {
        constexpr float kPlainRange = 3, kSpecialRange = 5;
        Start(gun, dmg);
        is_special = special;
        RANGE = special ? kSpecialRange : kPlainRange;
        // A plain pool ends with its damage at 5.1 seconds; a special one stays until 7, which
        // leaves time for the shark at 5.5.
        lifttime = special ? LIFT_TIME : TIME_IN_DAMAGE;
        age = 0;
        timedamagepersec = 1;
    }

private:
    void Update(float deltaTime) override {
        if ((age += deltaTime) > lifttime) return Despawn();
        if (age > timedamagepersec && age < TIME_IN_DAMAGE) {
            // Counted from the real age, so lateness adds up: a tick at 1.02 sets the next one
            // after 2.02. With long frames the fifth can slip past 5.1 and is then dropped.
            timedamagepersec = age + 1;
            DealDamagePerSec();
        }
        if (is_special && age > TIME_MEGADOLON) {
            // Cleared so that the shark comes once. RANGE and lifttime were derived from the
            // choice in Init and keep their values.
            is_special = false;
            SkinShots::ShowName(DamageType::Megadolon);
            MegalodonEffect();
        }
    }

    void DealDamagePerSec() {
        constexpr float kSameHeight = 1;
        for (const Handle<RovivuBase>& zombie : RovivusWithin(Place(), RANGE, kSameHeight)) {
            // Only a newcomer passes, so a zombie isn't locked and given a new goal at every tick.
            if (zombies.Add(zombie)) SuckZbIn(zombie);
        }
        // Goes through all caught so far, even those who are out of range by now.
        for (const Handle<RovivuBase>& zombie : zombies.Alive()) HurtLeg(*zombie, damage);
    }

    void HurtLeg(RovivuBase& zombie, double dmg) const {
        BulletDamage hit = HitFrom(Place(), zombie, dmg, DamageType::WhirlPool);
        hit.beHitPart = gameRandom().unit() < 0.5f ? RovivuPart::LeftLegBelow : RovivuPart::RightLegBelow;
        DealSkillHit(zombie, hit);
    }

    void SuckZbIn(const Handle<RovivuBase>& zombie) {
        constexpr float kSpread = 0.75f, kSpeed = 0.5f;
        Lock(zombie, false);
        const Vector3 point = Place() + Vector3::right() * gameRandom().range(-kSpread, kSpread);
        const Handle<RovivuWalkingBase> walker = zombie.as<RovivuWalkingBase>();
        // The lock holds for whoever was caught, but the pull is for walkers alone, and not for a
        // boss, one with a wall before the goal or one already on its way somewhere.
        if (zombie->isBehindWall(point) || !walker || zombie->IsBoss() || zombie->IsMoveToPosition) return;
        walker->PauseNavigation();
        walker->SetMoveToPosition(point, kSpeed, false);
    }

    void MegalodonEffect() {
        constexpr float kJaws = 1.5f, kBitesOfBoss = 5;
        for (const Handle<RovivuBase>& zombie : zombies.Alive()) {
            // The goals of the pull lie at most 0.75 from the middle, so walkers who have arrived
            // are within the jaws.
            if (distance(zombie->object().position(), Place()) >= kJaws) continue;
            if (!zombie->MayDieAtOnce()) {
                // One that may not die at once takes a hit of a fifth of its total health plus its
                // present armor: 1000 health and 50 armor make 250.
                HurtLeg(*zombie, zombie->totalHP / kBitesOfBoss + zombie->GetCurArmor());
            } else {
                // No ordinary hit is dealt here, so the number is shown separately, and before the
                // kill, while the remaining health can still be read.
                GuiManager::ShowDamage(zombie->curTotalHP(), DamageType::WhirlPool, HeadOf(*zombie), false,
                                       false, zombie.get());
                zombie->DeadImmediately();
            }
        }
    }

    // Ends the pull with the lock, so that nobody keeps heading for a pool that is gone.
    void OnUnlocked(RovivuBase& zombie) override { EndPull(zombie); }

    bool is_special = false;  ///< until the shark has come
    float RANGE = 0;
    float age = 0, lifttime = 0,
          timedamagepersec = 0;  ///< seconds from its start: now, its end, its next tick
};

static void InitWhirlPoolSkill(const SkinTrigger& hit) {
    constexpr float kWithin = 5;
    if (strikes::IsHidden(hit)) return;
    const std::optional<Vector3> spot = navigation().nearestPoint(hit.target->object().position(), kWithin);
    if (!spot) return;
    // The rate is a percentage: at 30, rolls from 0 to 29 make the pool special.
    const bool special = gameRandom().below(100) < hit.skin().WhirlPoolSpecialEffectRate;
    const auto pool = strikes::As<WhirlPool>(
        hit.Spawn("Skill_WhirlPool", special ? "FX_WhirlPoolSpecial" : "FX_WhirlPool", *spot));
    if (!pool) return;
    // The player's position is taken at the pool's own height, so that the water stays level.
    pool->object().lookAt(QSystem::instance()->state.player->object().position().withY(spot->y));
    SkinShots::ShowName(DamageType::WhirlPool);
    pool->Init(hit.gun(), hit.damage * hit.skin().WhirlPoolDamagePerSec, special);
}

const SkinSkill kWhirlPool(DamageType::WhirlPool,
                           SkinSkill::Timed(&SkinSkills::WhirlPoolRate, &SkinSkills::WhirlPoolDelay),
                           InitWhirlPoolSkill);

DESCRIBE(WhirlPool, SkinStrike) {
    FIELDS(TIME_IN_DAMAGE, TIME_MEGADOLON, LIFT_TIME);
}

}  // namespace QProject
