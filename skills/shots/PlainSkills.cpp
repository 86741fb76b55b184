/*
 * Ties damage types to the rolls that decide whether a shot sets them off. The first two rows of
 * the table also carry a function that launches the skill from the trigger's player, damage and
 * skin; the other rows are a roll alone.
 */
#include "battle/drones/Eff_Drone.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// The skills without an object of their own: the gun, the player or the zombie does their work.

namespace {

/// A tiny drone flies to any zombie.
void InitPawwEff(const SkinTrigger& shot) {
    const Handle<RovivuBase> target = SkinShots::AnyZombieSeenBy(shot.player->object());
    if (!target) return;
    const Vector3 place = SkinShots::LaunchPlaceOf(*shot.player);
    // With the pool empty-handed the shot passes without a drone.
    if (const Handle<SceneObject> drone = shot.gun().PoolSpawn(load<SceneObject>("Drones/Eff_Drone"), place))
        drone->component<Eff_Drone>()->StartFly(shot.player->gun, target, shot.damage, DamageType::PAW);
}

void InitSunShine(const SkinTrigger& shot) {
    shot.player->UseSunShine(shot.damage, shot.skin().SunShineStuneTime);
}

/// A roll that equals the chance counts too.
bool ActiveSurvivalDamage(GunController& gun, DamageType) {
    // Health must be strictly below survivalHPRate, and a rate of 0 turns the skill off. With
    // survivalRate 0.25 the rolls 0 to 25 pass, 26 in 100.
    return gun.skin.survivalHPRate > 0 &&
           gun.playerController->CurrentHpRate() < double(gun.skin.survivalHPRate) &&
           float(gameRandom().below(100)) <= gun.skin.survivalRate * 100;
}

bool HasWildLotusEffect(GunController& gun, DamageType) {
    // While the gun's own Wild Lotus runs no roll is made. Otherwise wildLotusRate goes to Chance
    // as it is, so it is in percent, unlike the fractions that ByFraction takes.
    return gun.SNSkillActive == GunController::SNSkill::WildLotus ||
           (gun.skin.hasWildLotusDamage && SkinShots::Chance(gun.skin.wildLotusRate));
}

const SkinSkill kPlainSkills[] = {
    {DamageType::PAW, SkinShots::ByFraction(&SkinSkills::PAWRate), InitPawwEff},
    {DamageType::SunShine, SkinSkill::Timed(&SkinSkills::SunShineRate, &SkinSkills::SunShineCountDown),
     InitSunShine},
    {DamageType::Survival, ActiveSurvivalDamage},
    {DamageType::WildLotus, HasWildLotusEffect},
    {DamageType::Mortis, SkinShots::ByFraction(&SkinSkills::mortisRate)},
    {DamageType::Virus, SkinShots::ByFraction(&SkinSkills::virusDamageRate)},
    {DamageType::Commemoration, SkinShots::ByFraction(&SkinSkills::commemorationRate)},
    {DamageType::Mystic, SkinShots::ByFraction(&SkinSkills::mysticRate)},
};

}  // namespace

}  // namespace QProject
