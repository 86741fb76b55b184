/*
 * Runs one timed ability at a time on a zombie, from its first hit to its clean-up. InitializeSpAb
 * clears an earlier ability of another kind, copies the new numbers into the fields, holds or
 * slows the zombie, shows the effect and deals the first hit. After that, frame counts the time
 * and EachSecond deals the lasting damage. Effects appear either at places on the body or as a
 * single one around it, which rootTime can end on a clock of its own. Clean-up reads the fields,
 * so it must come before they are overwritten.
 */
#include "zombies/effects/RovivuSbApEffControl.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/EffectPoolManager.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuBone.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/bosses/RaidBossController.h"
#include "zombies/effects/EffectSkillOnPart.h"

namespace QProject {

namespace {

constexpr int kStunning = 19;  // id of the ability that stuns instead of freezing

/// How the zombie reacts to the ability and dies of it. Explosions that throw the body need no animation.
AnimSkill ReactionTo(Skill_Type skill) {
    switch (skill) {
        case Skill_Type::Fire:
        case Skill_Type::FireEnvir:
        case Skill_Type::FireMiniGrenade:
        case Skill_Type::FireSpecal:
        case Skill_Type::FireRocketLauncher:
        case Skill_Type::FireRocketLauncherMini:
        case Skill_Type::ExplosiveBoost:
        case Skill_Type::FragGrenade:
            return AnimSkill::Fire;
        case Skill_Type::Ice:
            return AnimSkill::Ice;
        case Skill_Type::Lightning:
            return AnimSkill::Lightning;
        case Skill_Type::Toxic:
            return AnimSkill::Toxic;
        case Skill_Type::ToxicBoost:
            return AnimSkill::ToxicBoost;
        default:
            return AnimSkill::None;
    }
}

bool IsSailor(RovivuModel kind) {
    return kind == RovivuModel::Sailor || kind == RovivuModel::Sailor2022;
}

/// It stands still, or nearly, until the ability ends.
bool ChangesPace(Skill_Type skill) {
    return skill == Skill_Type::CryoCapsule || skill == Skill_Type::Lightning;
}

// These abilities use singleEffect; the others are shown at the places on the body.
bool IsAroundBody(Skill_Type skill) {
    return skill == Skill_Type::CryoCapsule || skill == Skill_Type::WildLotus;
}

// Both values are local to the zombie's object, to which the effect is attached.
struct Fit {
    Vector3 position, scale;
};
/// How the ice of a capsule fits the body.
Fit IceAround(RovivuModel kind) {
    switch (kind) {
        case RovivuModel::Dog:
            return {{0.05f, 0.6f, 0.7f}, {0.8f, 0.8f, 0.8f}};
        case RovivuModel::Toad:
            return {{0, 0.15f, 0.15f}, {0.75f, 0.75f, 0.75f}};
        case RovivuModel::Desmodus:
            return {{0, 0.1f, 0.2f}, {0.8f, 0.8f, 0.8f}};
        case RovivuModel::Worm:
            return {{0, 0.7f, 0.12f}, {1, 1.5f, 1}};
        case RovivuModel::Piranhas:
            return {{0, 0, 0.05f}, {0.8f, 0.8f, 0.8f}};
        case RovivuModel::Brute:
            return {{0, 1.4f, 0.5f}, {2, 2, 2}};
        case RovivuModel::Snail:
            return {{0, 0.5f, 0.7f}, {0.7f, 0.7f, 0.7f}};
        case RovivuModel::Sailor:
        case RovivuModel::Sailor2022:
        case RovivuModel::Humvee_1:
            return {{}, {2.5f, 2.5f, 2.5f}};
        default:
            return {{0, 0.9f, 0.1f}, Vector3::one()};
    }
}

}  // namespace

// --- Where effects are shown ------------------------------------------------------------------------------

void RovivuSbApEffControl::created() {
    rovivu = object().component<RovivuBase>();
    // Without a zombie there is nothing to listen to, and places stays empty; the methods below
    // test rovivu for this reason.
    if (!rovivu) return;
    // Initialization counts as an end too, so that a zombie used again starts without remains of
    // its last life.
    rovivu->OnRovivuInit.add(this, &RovivuSbApEffControl::EndWithLife);
    rovivu->OnRovivuDie.add(this, &RovivuSbApEffControl::EndWithLife);
    rovivu->OnRovivuDestroyed.add(this, &RovivuSbApEffControl::EndWithLife);
    FindPlaces();
}

void RovivuSbApEffControl::FindPlaces() {
    // Inactive places are included, since a part may be switched off at this moment. Places that
    // were authored win over those made below.
    places = object().componentsBelow<EffectSkillOnPart>(Include::Inactive);
    if (!places.empty()) return;
    for (const BonePartName bone :
         {BonePartName::KneeLeft, BonePartName::KneeRight, BonePartName::ForeArmLeft,
          BonePartName::ForeArmRight, BonePartName::AbdominalCenter}) {
        const Handle<SceneObject> found = object().find(RovivuBone::GetNameByBonePartName(bone));
        if (!found) continue;
        places.add(found->add<EffectSkillOnPart>());
        // Of the bones, just the centre of the body may show ice.
        places.last()->isCanEffIce = bone == BonePartName::AbdominalCenter;
    }
    if (!places.empty()) return;
    // With neither authored places nor known bones, the zombie's own object serves as the one
    // place and must then carry the ice as well.
    places.add(object().add<EffectSkillOnPart>());
    places.last()->isCanEffIce = true;
}

/// No ability outlasts the life in which it began.
void RovivuSbApEffControl::EndWithLife() {
    StopUpdateEff();
    DeActiveEffect();
}

// --- An ability begins ------------------------------------------------------------------------------------

void RovivuSbApEffControl::InitializeSpAb(const AbilityStart& ability) {
    // Leaving before any change lets a running ability go on when the new one has no config.
    if (!ability.config) return;
    const bool isRaidGrenade = ability.skillType == Skill_Type::FireRaidboss;
    // The raid grenade behaves as fire throughout; what sets it apart is the damage, which comes
    // from RaidBossController instead of the config.
    const Skill_Type kind = isRaidGrenade ? Skill_Type::Fire : ability.skillType;
    // This must precede the assignments below, because DeActiveEffect and Thaw still need the old
    // skilltype and skillId. The same kind applied again normally keeps its effects and just gets
    // new numbers.
    if (kind != skilltype || timeAlive < 0) DeActiveEffect();
    const SkillSpAbConfig& config = *ability.config;
    player = ability.player;
    skilltype = kind;
    animSkill = ReactionTo(kind);
    totalDam = isRaidGrenade ? RaidBossController::GetGrenadeRaidBossDmg() : config.totalDam;
    damPerSecond = config.damPerSecond;
    // A positive freezeTime overrides the config: with 3 given and 5 configured, the ability lasts
    // 3.
    timeAlive = ability.freezeTime > 0 ? ability.freezeTime : config.timeAlive;
    rootTime = ability.rootTime;
    burstRate = ability.burstRate;
    specialEff = config.specialEff;
    skillId = config.skillId;
    if (!rovivu) return;

    // The effect comes before the first hit, because that hit may kill and ActiveSingleEffect
    // refuses a dead zombie.
    StartOnZombie(ability);
    ActiveEffect();
    FirstHit(ability);
    if (kind == Skill_Type::Ice && timeAlive > 0) DailyQuestManager::Counter(DailyQuestType::FreezeRovivu, 1);
    IsUpdateSpab = true;
}

void RovivuSbApEffControl::StartOnZombie(const AbilityStart& ability) {
    // Freezing is requested under a name, and Thaw releases it under the same one. Ice and stun
    // have names of their own.
    if (skilltype == Skill_Type::Ice) rovivu->FreezeRovivu("ice", nullptr);
    if (skilltype == Skill_Type::Trapper) rovivu->LockRovivuInDuration(ability.freezeTime, {}, true, nullptr);
    if (skillId == kStunning) rovivu->FreezeRovivu("stun", nullptr);
    // Here specialEff is a percentage of the normal pace: 0 halts the animation and 100 would
    // leave it unchanged.
    if (ChangesPace(skilltype)) rovivu->SetAnimationSpeed(specialEff / 100);
}

void RovivuSbApEffControl::FirstHit(const AbilityStart& ability) {
    const Vector3 place = rovivu->object().position();
    // The zombie's position is taken at height 0, so how high it stands doesn't count towards the
    // distance.
    if (skilltype == Skill_Type::ExplosiveBoost &&
        distance(ability.pointHit, place.withY(0)) > BattleItemManager::ExplosiveBehitRadius()) {
        rovivu->BeHitWithoutAnim(ability.player, totalDam);  // too far away to stagger
        return;
    }
    SkillDamage hit;
    hit.player = ability.player;
    hit.skill = animSkill;
    // This kind takes the zombie's full health as damage, whatever the config says.
    hit.damage = skilltype == Skill_Type::FireSpecal ? rovivu->totalHP : totalDam;
    hit.pointHit = ability.pointHit;
    // Points from the hit towards the zombie and is not normalized, so its length is the distance
    // between them.
    hit.dir = place - ability.pointHit;
    hit.skillType = skilltype;
    hit.isRagdoll = ability.isRagdoll;
    hit.fromSpab = true;
    hit.spab = ability.spab;
    if (const Handle<Gameplay> battle = Gameplay::instance())
        hit.specialMissionType = battle->specialMissionType;
    hit.powerFirstBullet = ability.powerFirstBullet;
    // Blasts that SkinShots claims as its own keep the damage set above.
    if (skilltype == Skill_Type::FireMiniGrenade && !SkinShots::IsOwnBlast(hit)) RollMiniGrenade(hit);
    rovivu->BeHitSkill(hit);
}

/// Small grenades hit as the gun's own bullets do.
void RovivuSbApEffControl::RollMiniGrenade(SkillDamage& hit) const {
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    // The damage comes from the gun of the battle's main player, while the chances below use the
    // gun of the player who began the ability. Without the former, totalDam stays.
    if (main && main->gun) hit.damage = main->gun->GetDamage(hit.damageType);
    const Handle<GunController> gun = player ? player->gun : nullptr;
    if (!gun) return;
    // The percentage is a fraction from 0 to 1. With 0.25 the rolls 1 to 25 freeze, and with 0
    // none does, since the lowest roll is 0.01.
    hit.freezeBySkin = gun->iceBulletPercent >= float(gameRandom().range(1, 101)) / 100;
    // This rate counts in whole percent: 30 lets the rolls 0 to 29 through, and 0 lets none
    // through.
    if (gun->ExtHeadshotRate <= float(gameRandom().below(100))) return;
    // Critical and normal hits turn into their headshot forms; other types stay as they are, but
    // the headshot is still counted.
    if (hit.damageType == DamageType::Critical) hit.damageType = DamageType::CritHeadshot;
    if (hit.damageType == DamageType::Normal) hit.damageType = DamageType::Headshot;
    rovivu->CountHeadshot();
}

// --- Its time ---------------------------------------------------------------------------------------------

void RovivuSbApEffControl::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (IsUpdateSpab) {
        elapsedTime += delta;
        // The count restarts from 0 and drops the remainder, so two ticks lie at least one second
        // of scaled time apart.
        if (elapsedTime > 1) {
            elapsedTime = 0;
            EachSecond();
        }
    }
    // This clock needs a single effect and a positive rootTime. It doesn't depend on IsUpdateSpab,
    // so the flower can outlast the damage.
    if (!singleEffect || rootTime <= 0) return;
    rootTime -= delta;
    if (rootTime <= 0) EndEffect();
}

void RovivuSbApEffControl::EachSecond() {
    // Tested before the subtraction: a timeAlive of 3 gives three ticks of damage, at 3, 2 and 1,
    // and the third ends the ability. A value of 2.5 also gives three.
    if (timeAlive > 0 && rovivu && rovivu->IsInitialized() && !rovivu->isDeadAlready) {
        rovivu->ReduceHPBySkill(animSkill, damPerSecond);
    }
    timeAlive -= 1;
    // IsUpdateSpab is tested again because the damage above may have killed the zombie, in which
    // case EndWithLife has already cleaned up.
    if (timeAlive > 0 || !IsUpdateSpab) return;
    DeActiveEffect(skilltype);
    // The capsule's ice goes when its time is up. A flower stays, as rootTime decides about it.
    if (skilltype == Skill_Type::CryoCapsule) DeactiveSingleEffect();
    StopUpdateEff();
}

void RovivuSbApEffControl::StopUpdateEff() {
    IsUpdateSpab = false;
    elapsedTime = 0;
}

// Forgets which ability ran but doesn't touch effects that are still showing.
void RovivuSbApEffControl::ResetDefault() {
    StopUpdateEff();
    animSkill = AnimSkill::None;
    skilltype = Skill_Type::None;
}

// --- What can be seen -------------------------------------------------------------------------------------

void RovivuSbApEffControl::ActiveEffect() {
    // The call without a part uses the default, which stands for the whole body.
    IsAroundBody(skilltype) ? ActiveSingleEffect(skilltype) : ActiveEffect(skilltype);
}

void RovivuSbApEffControl::ActiveEffect(Skill_Type skill, RovivuPart part) {
    if (!rovivu) return;
    const RovivuModel kind = rovivu->ROVIVU_TYPE();
    const bool isBurning = skill == Skill_Type::Fire || skill == Skill_Type::FireEnvir;
    const bool isLarge = isBurning || skill == Skill_Type::FireMiniGrenade || skill == Skill_Type::Toxic ||
                         skill == Skill_Type::ToxicBoost;
    // The factors multiply: a sailor of scale 1 that burns gets 1 * 2 * 4 = 8, and with ToxicBoost
    // 1 * 2 * 2 = 4.
    float size = rovivu->object().localScale().x * (isLarge ? 2 : 1);
    if (IsSailor(kind)) size *= isBurning ? 4 : 2;
    // Replaces the result of the lines above, including the zombie's own scale.
    if (kind == RovivuModel::RipperBoss) size = 1;
    const bool isWide = (IsSailor(kind) && (skill == Skill_Type::Ice || skill == Skill_Type::ToxicBoost)) ||
                        (kind == RovivuModel::Snail && skill == Skill_Type::Ice);
    const bool force = skill == Skill_Type::CryoCapsule || skill == Skill_Type::ToxicBoost ||
                       (part != RovivuPart::None && kind == RovivuModel::RipperBoss);
    for (const Handle<EffectSkillOnPart>& place : places) {
        if (place && IsOn(*place, part)) place->PlayEffect(skill, size, isWide ? 2 : 1, force);
    }
}

bool RovivuSbApEffControl::IsOn(const EffectSkillOnPart& place, RovivuPart part) {
    // None stands for the whole body, so each place matches.
    if (part == RovivuPart::None) return true;
    const auto marked = place.object().component<RovivuPartDetectOnHit>();
    // A place without a marked part, such as one added to a bare bone, answers just to None.
    return marked && marked->part == part;
}

// Ends whatever is running, of any kind, while the overload below stops a single skill at chosen
// places.
void RovivuSbApEffControl::DeActiveEffect() {
    if (rovivu && rovivu->beingFrozen) Thaw();
    // The next ability may come before the end of this one.
    if (rovivu && IsUpdateSpab && ChangesPace(skilltype)) rovivu->SetAnimationSpeed(1);
    StopFx();
}

void RovivuSbApEffControl::DeActiveEffect(Skill_Type skill, RovivuPart part) {
    if (rovivu) {
        // While an effect surrounds the body, the hold is left to DeactiveRootEffect. A trap locks
        // the zombie instead of freezing it, so there is nothing to thaw.
        if (!singleEffect && skill != Skill_Type::Trapper) Thaw();
        if (ChangesPace(skill)) rovivu->SetAnimationSpeed(1);
    }
    for (const Handle<EffectSkillOnPart>& place : places) {
        if (place && IsOn(*place, part)) place->StopEffect(skill);
    }
}

// Callers must have tested rovivu. The stun is released by the stored skillId, which therefore
// still has to be that of the ending ability.
void RovivuSbApEffControl::Thaw() {
    rovivu->UnfreezeRovivu("ice");
    if (skillId == kStunning) rovivu->UnfreezeRovivu("stun");
}

void RovivuSbApEffControl::StopFx() {
    for (const Handle<EffectSkillOnPart>& place : places) {
        if (place) place->StopEffect();
    }
    DeactiveSingleEffect();
}

// --- An effect around the whole body ----------------------------------------------------------------------

void RovivuSbApEffControl::ActiveSingleEffect(Skill_Type skill) {
    // One surrounding effect is enough: the same ability applied again keeps the one already
    // shown.
    if (!rovivu || rovivu->isDead() || singleEffect) return;
    const bool isLotus = skill == Skill_Type::WildLotus;
    // Bosses go on moving inside the flower.
    if (isLotus && !rovivu->IsBoss()) rovivu->StopMove();
    const Shared<ConfigSkillSpAbEff> effects = ConfigManager::instance().configSkillSpAbEff();
    // Without a config the path is empty, and nothing is spawned.
    const std::string path = effects ? effects->GetSkillSpAbEff(skill, StepSkill::Step4) : std::string();
    if (!path.empty()) singleEffect = EffectPoolManager::SpawnEff(path);
    if (!singleEffect) return;

    const RovivuModel kind = rovivu->ROVIVU_TYPE();
    const bool hangs = kind == RovivuModel::Troll || kind == RovivuModel::CrawlCeiling;
    const bool isHuge = IsSailor(kind) || kind == RovivuModel::Humvee_1;
    // The flower sits at the origin and grows to 2.5 for huge bodies; ice uses the table by kind.
    const Fit fit = isLotus ? Fit{{}, Vector3::one() * (isHuge ? 2.5f : 1)} : IceAround(kind);
    singleEffect->setParent(object());
    singleEffect->setLocalPosition(fit.position);
    singleEffect->setLocalScale(fit.scale);
    // A random turn about the vertical axis varies the look, and kinds that hang are given the
    // effect upside down.
    singleEffect->setLocalEulerAngles({0, float(gameRandom().below(360)), hangs ? 180.0f : 0.0f});
    singleEffect->setActive(true);
}

void RovivuSbApEffControl::DeactiveSingleEffect() {
    if (!singleEffect) return;
    DespawnSingleEffect();
    // The zombie is released from the hold only while it lives.
    if (rovivu && !rovivu->isDead()) rovivu->DeactiveRootEffect();
}

void RovivuSbApEffControl::DespawnSingleEffect() {
    EffectPoolManager::DeSpawnEff(singleEffect);
    // Cleared because the pool has the object back; a set handle would also block the next
    // ActiveSingleEffect.
    singleEffect = nullptr;
}

/// The flower lets go and bursts.
void RovivuSbApEffControl::EndEffect() {
    constexpr float kNormalSize = 1.5f, kBossSize = 4;
    // Done before the check for death, so the flower disappears from a dead zombie too, though
    // without a burst.
    DespawnSingleEffect();
    if (!rovivu || rovivu->isDead()) return;
    // The burst needs the player who began the ability; without one the zombie is simply let go.
    // Its size is 4 at a boss and 1.5 at others.
    if (player) {
        player->UseWildLotusExplosion(rovivu->object().position(), rovivu->IsBoss() ? kBossSize : kNormalSize,
                                      burstRate);
    }
    rovivu->DeactiveRootEffect();
}

DESCRIBE(RovivuSbApEffControl, Component) {}

}  // namespace QProject
