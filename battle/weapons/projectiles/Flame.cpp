/*
 * Moves a flame from its start towards the aim and turns its contacts into harm. Init resets the
 * pooled object and sets how many contacts it may use up; frame moves it and returns it to the
 * effect pool when its time or its contacts are spent. triggerEntered finds out what was touched,
 * and for a zombie HitRovivu decides on a head shot before Hurt chooses between shield, hat,
 * fireproof suit and bare body. Harm goes out either as a plain hit or as a fire hit with a
 * burning reaction.
 */
#include "battle/weapons/projectiles/Flame.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/FlameMatOnRovivuManager.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBoostPenetrating.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "flow/battle/ControlResult.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/equipment/Equipment.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

struct FlamesInTheAir {
    int count = 0;
};

// These zombies take fire damage but never get the burning material.
bool NeverLooksBurnt(RovivuBase& zombie) {
    return zombie.IsBoss() || zombie.GetRovivuType() == RovivuModel::Queen2024;
}

// Finds the first summed-up percentage that is not below the roll: 33 gives 0, 34 gives 1, and 67
// to 100 give 2. The last entry must stay the highest, as it also sets the range of the roll.
int FireReactionByTable() {
    const auto& table = Flame::ONFIRE_ANIM_PERCENT;
    return int(std::ranges::lower_bound(table, sharedRandom().range(1, table.back() + 1)) - table.begin());
}

SpecialMissionType RuleOfBattle() {
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle ? battle->specialMissionType : SpecialMissionType{};
}

}  // namespace

// Returns a reference into the session's state, shared by all flames. Enabling and disabling
// change it, so pooled flames that are switched off don't count.
int& Flame::flameCounter() {
    return sessionState<FlamesInTheAir>().count;
}

// --- Flight -----------------------------------------------------------------------------------------------

void Flame::Init(const Payload& shot, const Vector3& des) {
    constexpr float kOnLongMaps = 3;
    payload = shot;
    damage = shot.damage;
    damType = shot.damType;
    fromPoint = object().position();
    toPoint = des;
    // Deliberately left at full length: speed is multiplied by it, so a speed of 2 covers any
    // distance in half a second.
    direction = des - fromPoint;
    currentTime = lifeTime * (theme::Queries::IsPlayExtraLongMap() ? kOnLongMaps : 1);
    hitcounter = kills = 0;
    countHit = false;
    const auto boost = BattleItemManager::IsBoostActive(BoostType::Penetrating)
                           ? ConfigManager::instance().ConfigBoostPenetrating()->GetConfig()
                           : nullptr;
    // One contact is the base; a boost with 2 additional pierces allows three.
    maxHitLimit = 1 + (boost ? boost->additionalPierce : 0);
    object().setForward(direction);
    object().setLocalScale(Vector3::one());
}

void Flame::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // Spent contacts end the flame in this same frame, after one last move. Contacts themselves
    // never despawn it, so the callbacks can finish their work on a live object.
    if (hitcounter >= maxHitLimit) currentTime = 0;
    object().move(direction * speed * delta, Axes::World);
    if (currentTime <= 0) return EffectPoolManager::DeSpawnEff(object());
    currentTime -= delta;
}

void Flame::contactBegan(const Contact& contact) {
    log::error(contact.other.object().name());  // its collider is meant to be a trigger
}

// --- What it touches --------------------------------------------------------------------------------------

void Flame::triggerEntered(Collider& other) {
    const SceneObject& thing = other.object();
    const Vector3 contact = other.closestPoint(object().position());
    const int layer = thing.layer();
    if (hitcounter < maxHitLimit && payload.gun)
        HitScenery(thing, contact, GunType::Flame, payload.gun->object());
    // Solid surroundings use up all contacts at once, so the flame goes no further and nothing
    // below runs for them.
    if (layer == kLayerDynamic || layer == kLayerFence || layer == kLayerGround || layer == kLayerEquipment)
        hitcounter = maxHitLimit;
    if (hitcounter >= maxHitLimit || !payload.gun) return;
    // Counted before it is known what was touched, so a sheltered zombie or a thing that can't be
    // hurt costs a contact too.
    ++hitcounter;

    const Handle<HittableObject> hittable = thing.componentUpwards<HittableObject>();
    Handle<RovivuBase> zombie = hittable.as<RovivuBase>();
    if (!zombie && thing.parent()) zombie = thing.parent()->component<RovivuBase>();
    damage = payload.DamageTo(zombie);
    // Only while the first listed boss is of this model are zombies also looked up through their
    // body parts.
    const List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    if (!zombie && !bosses.empty() && bosses.first() &&
        bosses.first()->GetRovivuType() == RovivuModel::RipperBoss2023) {
        if (const auto part = thing.component<RovivuPartDetectOnHit>()) zombie = part->rovivuBase;
    }

    // Looks at the touched object alone, not at its parents. What is found there is told of the
    // hit in addition to the zombie or thrown thing above.
    const Handle<HittableObject> own = thing.component<HittableObject>();
    if (zombie) {
        if (zombie->IsSheltered()) return;
        HitRovivu(zombie, other);
    } else if (const auto thrown = thing.componentUpwards<OBThrowByRovivu>()) {
        thrown->Behit(contact, damage, damType, nullptr, payload.powerFirstBullet);
    }
    if (const auto armour = own.as<EquipmentNew>()) return armour->BeHit(damage, payload.powerFirstBullet);
    if (own) own->BeHit();
}

void Flame::HitRovivu(const Handle<RovivuBase>& zombie, const Collider& touched) {
    GunController& gun = *payload.gun;
    ++ControlResult::hitBulletCount();
    bool isHeadshot = MeetsHead(*zombie);
    if (isHeadshot)
        damType = damType == DamageType::Critical ? DamageType::CritHeadshot : DamageType::Headshot;
    // Hurt can take the head shot back, for instance when a hat was in the way; then it isn't
    // counted below.
    isHeadshot = Hurt(zombie, touched, isHeadshot);
    gun.CheckIfLightOrFlameDamage(zombie, damage);
    gun.CheckIfSpecialSkill(zombie, damage);
    // The gun hears of a hit once per flame, however many zombies it pierces.
    if (!std::exchange(countHit, true)) gun.BulletHitRovivu();
    if (isHeadshot) zombie->CountHeadshot();
}

/// Anywhere along its whole way.
bool Flame::MeetsHead(const RovivuBase& zombie) const {
    // Tests the full line from start to aim, widened by the gun's cast radius, and not the point
    // touched. A zombie touched at the legs therefore still counts if that line crosses its head.
    // Without a gun record or a head collider the answer is no.
    const Shared<UpgradeWeaponRecord>& record = payload.gun->gunConfig;
    Vector3 point, onAxis;
    return record && zombie.GetRovivuType() != RovivuModel::Humvee_1 && zombie.headCollider &&
           zombie.headCollider->IsCylindricalIntersect(fromPoint, toPoint, record->radiusCast, point, onAxis);
}

bool Flame::Hurt(const Handle<RovivuBase>& zombie, const Collider& touched, bool isHeadshot) {
    constexpr int kPercent = 100;
    const Handle<RovivuEquipment> worn = zombie->rovivuEquipment;
    const bool isFireproof = zombie->GetRovivuType() == RovivuModel::Hazmat;
    const Vector3 place = zombie->object().position();
    BulletDamage hit = PlainHit();
    // The order of the cases matters: a shield takes the whole hit, even one to the head, before
    // hat or suit are looked at.
    if (worn && worn->ShieldEquip) {
        hit.beHitPart = RovivuPart::Shield;
        zombie->BeHit(hit);
    } else if (worn && worn->HatEquip) {
        // A head shot strikes the hat, any other hit burns the body unless the zombie is
        // fireproof. Neither counts as a head shot afterwards.
        if (isHeadshot) {
            hit.beHitPart = RovivuPart::Hat;
            hit.byFlameThrower = true;
            zombie->BeHit(hit);
        } else if (!isFireproof) {
            FireHit(*zombie, FireReactionByTable(), place);
            if (!NeverLooksBurnt(*zombie)) ShowBurning(zombie);
        }
        return false;
    } else if (isFireproof) {
        // The suit protects all but the head: other hits only show a block and do no harm.
        isHeadshot ? FireHit(*zombie, FireReactionByTable(), place) : ShowBlocked(zombie, touched);
    } else if (isHeadshot && payload.gun->ExtHeadshotRate > float(sharedRandom().below(kPercent))) {
        hit.beHitPart = RovivuPart::Head;
        hit.byFlameThrower = hit.gunDmg = true;
        hit.specialMissionType = RuleOfBattle();
        zombie->BeHit(hit);
    } else {
        HurtUnprotected(zombie);
    }
    return isHeadshot;
}

void Flame::HurtUnprotected(const Handle<RovivuBase>& zombie) {
    if (NeverLooksBurnt(*zombie)) {
        RovivuEffect::PlayAristocratEffectOnRovivu(payload.gun->playerController, nullptr, zombie, true);
    } else {
        ShowBurning(zombie);
        zombie->BurnCover();
    }
    const RovivuModel kind = zombie->GetRovivuType();
    // These two bosses draw their reaction from the percentage table and are hit along the flight.
    // The others pick 0, 1 or 2 directly.
    if (kind == RovivuModel::RipperBoss || kind == RovivuModel::RipperBoss2023)
        return FireHit(*zombie, FireReactionByTable(), direction);
    FireHit(*zombie, sharedRandom().below(int(ONFIRE_ANIM_PERCENT.size())), zombie->object().position());
}

void Flame::ShowBlocked(const Handle<RovivuBase>& zombie, const Collider& touched) {
    constexpr float kSmallSparks = 0.15f;
    const Vector3 point = touched.bounds().closestPoint(object().position());
    GuiManager::ShowDamage(1, DamageType::Block, point, false, false, zombie);
    if (const auto effects = ParticleEffects::instance())
        effects->HitProtectedRovivu(object(), point, kSmallSparks);
}

void Flame::ShowBurning(const Handle<RovivuBase>& zombie) {
    const Handle<Gameplay> battle = Gameplay::instance();
    // The burning look is optional: without a battle or its manager the damage is still dealt by
    // the caller.
    if (!battle || !battle->_flameMatOnRovivuManager) return;
    const Handle<SceneObject> fire = load<SceneObject>(_burnFX);
    battle->_flameMatOnRovivuManager->AddRovivu(
        zombie, _burnMat, fire ? fire->component<ParticleSystem>() : nullptr, _burningColor, _burnEndColor);
}

// Leaves beHitPart open; each branch of Hurt sets the part before sending the hit.
BulletDamage Flame::PlainHit() const {
    BulletDamage hit;
    hit.player = payload.gun->playerController;
    hit.damage = damage;
    hit.pointHit = object().position();
    hit.dir = direction;
    hit.damageType = damType;
    hit.freezeBySkin = payload.freezeBySkin;
    hit.powerFirstBullet = payload.powerFirstBullet;
    return hit;
}

void Flame::FireHit(RovivuBase& zombie, int reaction, const Vector3& dir) {
    SkillDamage hit;
    hit.player = payload.gun->playerController;
    // Adds the reaction to OnFire1, so the enum must keep the three burning reactions next to each
    // other in order. For a zombie that flames can't affect the reaction is ignored.
    hit.skill = zombie.CanEffectByFlame() ? AnimSkill(int(AnimSkill::OnFire1) + reaction) : AnimSkill::Fire;
    hit.damage = damage;
    hit.pointHit = object().position();
    hit.dir = dir;
    hit.skillType = Skill_Type::FireEnvir;
    hit.flame = this;
    hit.freezeBySkin = payload.freezeBySkin;
    hit.gunDmg = true;
    hit.specialMissionType = RuleOfBattle();
    hit.powerFirstBullet = payload.powerFirstBullet;
    hit.damageType = damType;
    zombie.BeHitSkill(hit);
}

DESCRIBE(Flame, Component) {
    FIELDS(lifeTime, speed, _burnMat, _burnFX, _burningColor, _burnEndColor);
}

}  // namespace QProject
