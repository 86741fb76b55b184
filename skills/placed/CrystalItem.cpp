/*
 * Lets a crystal answer its first hit with an effect on the living zombies within 4.5 units. BeHit
 * chooses between two paths: DoDamage applies the colour to each zombie through Affect, while a
 * yellow crystal leaves a CrystalYellowItem that goes on striking by itself. A crystal that is not
 * shot ends when its time or the game does, without a burst. Despawn reports the slot to the
 * owner's callback and hands the object back to the player's gun.
 */
#include "skills/placed/CrystalItem.h"

#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/frame/SkillObject.h"
#include "skills/shots/SkinShots.h"
#include "zombies/HittableObject.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"

namespace QProject {

/// The burst of a crystal, in its colour.
class CrystalExplosion : public Component {
public:
    // Authored.
    List<Handle<Material>> Mats;
    Handle<Renderer> Render;

    // The kind's number is the index, so Mats must follow the order of the kinds and have an entry
    // for each one used.
    void Init(CrystalItem::Kind skillType) { Render->setMaterial(Mats[int(skillType)]); }
};

/// The field that a yellow crystal leaves: lightning strikes the zombies in it at once, and then every
/// second.
class CrystalYellowItem : public SkillObject {
public:
    static constexpr float Inverval = 1;

    void Init(const Handle<PlayerController>& owner, double dmg, float reach, float lasts,
              std::function<void()> atTheEnd = {}) {
        Begin(owner, dmg);
        radius = reach;
        endEffect = std::move(atTheEnd);
        duration = SkinShots::Now() + lasts;
        // Comes last because it needs the radius and owner set above. It also clears the timer, so
        // the next strike is a full interval away.
        Strike();
    }

private:
    void Update(float deltaTime) override {
        timer += deltaTime;
        // Time beyond the interval is dropped at each strike. If both clocks run alike, a field of
        // 3 s with frames of 0.3 s strikes at 0, 1.2 and 2.4, and ends before a fourth.
        if (timer >= Inverval && duration > SkinShots::Now()) return Strike();
        if (duration >= SkinShots::Now()) return;
        if (endEffect) endEffect();
        Despawn();
    }

    void Strike() {
        timer = 0;
        const Vector3 place = object().position();
        for (const Handle<RovivuBase>& zombie : RovivusWithin(place, radius)) {
            // Checked for each zombie as its turn comes, since an earlier strike in the same loop
            // may have changed things.
            if (!IsAlive(zombie)) continue;
            SkillDamage hit = SkinShots::HitFrom(place, *zombie, player, damage, Skill_Type::CrystalElectric,
                                                 AnimSkill::Lightning);
            hit.isRagdoll = true;
            zombie->BeHitSkill(hit);
            SkinShots::ShowChain(place, HeadOf(*zombie));
        }
    }

    float duration = 0;  ///< scaled time of its end
    float timer = 0;     ///< seconds since the last strike
    float radius = 3;
    std::function<void()> endEffect;
};

void CrystalItem::Init(double baseDmg, float affectedTime, float damageRate, float existDuration,
                       const Handle<PlayerController>& owner, int slot, Kind kind,
                       std::function<void(int)> onCrystalDisable) {
    dmg = baseDmg;
    crystalAffectedTime = affectedTime;
    crystalXDamageRate = damageRate;
    duration = SkinShots::Now() + existDuration;
    player = owner;
    index = slot;
    skillType = kind;
    OnCrystalDisable = std::move(onCrystalDisable);
    place = object().position();
    // Opens the crystal to one hit; BeHit and Despawn both close it again.
    beHitAable = true;
    Spawn(baseAppearFx);
    Renderer->setMaterial(Mats[int(kind)]);
    for (int i = 0; i < Cores.size(); ++i) Cores[i]->setActive(i == int(kind));
}

void CrystalItem::frame() {
    if (SkinShots::Now() > duration || QSystem::instance()->IsGameEnd()) Despawn();
}

/// Of all the pellets of a shot only the first counts.
void CrystalItem::BeHit() {
    if (!std::exchange(beHitAable, false)) return;
    Happening::Tell(HappeningKind::Skill, enumName(DamageType::Crystal));
    SkinShots::ShowName(DamageType::Crystal);
    // The yellow path makes its own explosion and despawns the crystal itself, so the steps below
    // are left out.
    if (skillType == Kind::Yellow) return DoYellowEffect();
    DoDamage();
    // Runs after DoDamage has despawned the crystal, which works because Despawn leaves player,
    // place and skillType as they were.
    SpawnExplosion();
}

void CrystalItem::DoDamage() {
    for (const Handle<RovivuBase>& zombie : RovivusWithin(place, EFFECT_RADIUS)) {
        if (IsAlive(zombie)) Affect(*zombie, skillType);
    }
    Despawn();
}

void CrystalItem::Affect(RovivuBase& zombie, Kind colour) {
    using enum GunController::CrystalSkillType;
    switch (colour) {
        case Red:
            return zombie.BeHitSkill(
                SkinShots::BlastFrom(place, zombie, player, dmg * double(crystalXDamageRate)));
        case Orange: {
            SkillDamage hit = SkinShots::HitFrom(place, zombie, player, DamageOfASecond(),
                                                 Skill_Type::CrystalFire, AnimSkill::Fire);
            // The hit itself carries one second's share of the damage; the burning is passed along
            // with the rate and the duration.
            hit.burns = {crystalXDamageRate, crystalAffectedTime};
            return zombie.BeHitSkill(hit);
        }
        case Yellow:
            return DoYellowEffect();
        case Green:
            return zombie.harm.CrystalToxicEffect(player, DamageOfASecond(), crystalAffectedTime, 0);
        case Blue:
            return zombie.DoFreezeSkill(player, crystalAffectedTime);
        case Violet:
            return zombie.LockRovivuInDuration(crystalAffectedTime, {}, true, nullptr);
        case Rainbow:
            // Applies the other colours by calling itself. Rainbow is not in the list, so this
            // goes only one level deep.
            for (const Kind each : {Yellow, Red, Orange, Green, Blue, Violet}) Affect(zombie, each);
    }
}

// Spreads the total over the seconds of the effect: 100 damage at rate 3 over 5 s gives 60. With a
// time of 0 or less it divides by 1, so the whole 300 comes back.
double CrystalItem::DamageOfASecond() const {
    return dmg * double(crystalXDamageRate) / (crystalAffectedTime > 0 ? double(crystalAffectedTime) : 1);
}

void CrystalItem::DoYellowEffect() {
    const Handle<SceneObject> field = Spawn(yellowItem);
    if (!field) return;
    field->component<CrystalYellowItem>()->Init(player, DamageOfASecond(), EFFECT_RADIUS,
                                                crystalAffectedTime);
    SpawnExplosion();
    Despawn();
}

void CrystalItem::SpawnExplosion() const {
    if (const Handle<SceneObject> burst = Spawn(baseExplosion))
        burst->component<CrystalExplosion>()->Init(skillType);
    // The bounds check lets the list end early: with four entries, a kind numbered 5 simply gets
    // no area effect.
    if (int(skillType) < AOE.size()) Spawn(AOE[int(skillType)]);
}

// May return nothing, which callers that use the result check for. The scale is reset so that no
// earlier size of the copy shows.
Handle<SceneObject> CrystalItem::Spawn(const Handle<SceneObject>& effect) const {
    const Handle<SceneObject> copy = player->gun->PoolSpawn(effect, place);
    if (copy) copy->setLocalScale(Vector3::one());
    return copy;
}

void CrystalItem::Despawn() {
    beHitAable = false;
    // Without a player Init has not set the crystal up, so there is neither a gun to take it back
    // nor a callback to tell.
    if (!player) return destroy(Handle<SceneObject>(object()));
    Spawn(baseAppearFx);
    // Called without a check, so Init must be given a real function; an empty std::function would
    // throw here.
    OnCrystalDisable(index);
    if (object().isActive()) player->gun->Despawn(object(), true);
}

DESCRIBE(CrystalExplosion, Component) {
    FIELDS(Mats, Render);
}
DESCRIBE(CrystalYellowItem, SkillObject) {}
DESCRIBE(CrystalItem, HittableObject) {
    FIELDS(Mats, Renderer, Cores, AOE, baseExplosion, yellowItem, baseAppearFx);
}

}  // namespace QProject
