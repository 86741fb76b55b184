/*
 * Drops a bus on a zombie, or crashes two into each other there, and deals one area hit.
 * InitBusSkill picks the kind and the spot, takes the player's BusSkill from BusOwner or spawns a
 * new one, and restarts it. BusSkill sends out BusBase objects, which just move and call back on
 * landing. The damage, range and place that Explode reads are those of the last Init, not of the
 * bus that calls.
 */
#include <functional>
#include <utility>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A bus on its way to a point.
class BusBase : public SkinStrike {
public:
    // Authored.
    float moveTime = 2;        ///< seconds until it lands
    Handle<SceneObject> body;  ///< what is seen of it

    // The object stays where it was spawned and faces the target; body slides along its z axis
    // over the last 20 units of the way. A way of 20 takes it from 0 to 20, a way of 3 from -17 to
    // 3, so a close start still gets the full run-up.
    void Init(GunController& gun, const Vector3& target, std::function<void()> OnExplode) {
        constexpr float kRunUp = 20;
        Start(gun, 0);
        object().lookAt(target);
        const float way = distance(Place(), target);
        tweenBetween(this, way - kRunUp, way, moveTime, [this](float along) {
            body->setLocalPosition({0, 0, along});
        }).ease(Easing::InQuad);
        // Puts body at its start at once, so that it does not show where an earlier run left it.
        body->setLocalPosition({0, 0, way - kRunUp});
        After(moveTime, [this, OnExplode] {
            OnExplode();
            Despawn();
        });
    }
};

/// Drops one bus on a point, or crashes two into each other there. A player has one for the whole battle, and
/// the first bus to land after its last start deals the hit.
class BusSkill : public SkinStrike {
public:
    static constexpr float ExplodeRangeBus1 = 3, ExplodeRangeBus2 = 5, BUS_SPAWN_HEIGHT = 20,
                           randomBus2Mul = 3;

    // Bus1 uses the main rate and a radius of 3, another kind the sub rate and a radius of 5. A
    // restart overwrites all of this, so a bus still under way from before sets off a hit with the
    // new values.
    void Init(GunController& gun, double dmg, DamageType kind, const Handle<SceneObject>& baseBus,
              const Vector3& position) {
        const bool isMain = kind == DamageType::Bus1;
        Start(gun, dmg * (isMain ? gun.skin.BusDamageMainRate : gun.skin.BusDamageSubRate));
        object().setPosition(position);
        dmgType = kind;
        range = isMain ? ExplodeRangeBus1 : ExplodeRangeBus2;
        isExplode = false;
        if (isMain) return Send(baseBus, position + Vector3::up() * BUS_SPAWN_HEIGHT, position);
        // The two buses start on opposite sides of the spot, each at most 3 units away sideways,
        // because the offset is drawn inside the unit sphere and then tripled.
        const Vector3 aside = gameRandom().insideUnitSphere() * randomBus2Mul;
        for (const Vector3& from : {position - aside, position + aside})
            Send(baseBus, from.withY(2 * position.y + 1), position + Vector3::up());
    }

private:
    void Send(const Handle<SceneObject>& baseBus, const Vector3& from, const Vector3& to) {
        const auto bus = strikes::As<BusBase>(gunController->PoolSpawn(baseBus, from));
        if (!bus) return;
        // A handle is captured and tested, since the skill may be gone or despawned by the time
        // the bus lands. The bus then leaves without a hit.
        bus->Init(*gunController, to, [self = Handle<BusSkill>(this)] {
            if (self && self->IsActive) self->Explode();
        });
    }

    void Explode() {
        // Both buses of a crash get here. The second finds the flag set and does nothing; Init
        // clears it for the next start.
        if (std::exchange(isExplode, true)) return;
        for (const Handle<RovivuBase>& zombie : RovivusAround(Place(), range)) {
            // The list was made before the first hit, so a zombie in it may have died since.
            if (!IsAlive(zombie)) continue;
            SkillDamage hit = FieryHitOn(*zombie);
            hit.isRagdoll = true;
            hit.specialMissionType = Gameplay::instance()->specialMissionType;
            zombie->BeHitSkill(hit);
            GuiManager::ShowDamage(damage, dmgType, HeadOf(*zombie), false, false, zombie.get());
        }
        if (player->IsRelatingToMain()) SkinShots::ShowName(dmgType);
    }

    DamageType dmgType = DamageType::Bus1;
    float range = 0;
    bool isExplode = false;
};

/// On the player.
class BusOwner : public Component {
public:
    Handle<BusSkill> busSkill;
};

// With a BusRate of 30 the rolls 0 to 29 give Bus1, which is 30 in 100. A rate of 0 leaves just
// Bus2, a rate of 100 just Bus1.
static DamageType GetBusType(const SkinSkills& skin) {
    return skin.BusRate > float(gameRandom().below(100)) ? DamageType::Bus1 : DamageType::Bus2;
}

/// Below a zombie that is in the air.
static Vector3 BusSpot(const SkinTrigger& hit, DamageType kind) {
    using enum RovivuModel;
    constexpr float kWithin = 20;
    const RovivuModel model = hit.target->ROVIVU_TYPE();
    // A CrawlCeiling zombie is traced down to the mesh for Bus1 alone; the crash of two takes
    // place up where it is. Without a mesh point within 20 units the zombie's own place serves.
    const bool isAloft = (model == CrawlCeiling && kind == DamageType::Bus1) || model == Desmodus ||
                         model == Bat || model == Jumper || model == JumperElite || model == Raven;
    const Vector3 place = hit.target->object().position();
    return isAloft ? strikes::MeshPoint(hit, kWithin).value_or(place) : place;
}

static void InitBusSkill(const SkinTrigger& hit) {
    if (strikes::IsHidden(hit)) return;
    const auto part = [](const char* name) { return LoadSkillObject("Skill_Bus", name); };
    const Handle<SceneObject> skill = part("FX_BusSkill"), bus = part("FX_BusBase"),
                              crash1 = part("FX_Bus_Crash1"), crash2 = part("FX_Bus_Crash2");
    // The four templates are checked before anything is spawned, so a partly loaded skill leaves
    // nothing behind.
    if (!skill || !bus || !crash1 || !crash2) return;
    const DamageType kind = GetBusType(hit.skin());
    const Vector3 spot = BusSpot(hit, kind);
    // A reference into the component, so that the skill assigned below is found again at the next
    // hit.
    Handle<BusSkill>& busSkill = hit.player->object().getOrAdd<BusOwner>()->busSkill;
    if (!busSkill || !busSkill->IsActive) busSkill = strikes::As<BusSkill>(hit.gun().PoolSpawn(skill, spot));
    if (busSkill) busSkill->Init(hit.gun(), hit.damage, kind, bus, spot);
    if (const auto crash = hit.gun().PoolSpawn(kind == DamageType::Bus1 ? crash1 : crash2, spot))
        crash->setEulerAngles({0, float(gameRandom().range(-180, 180)), 0});
}

/// No chance is rolled: it comes whenever its pause is over.
static bool HasBusSkill(GunController& gun, DamageType kind) {
    // With a BusDelayMin of 10, a yes at 100 s blocks the next one until the clock is past 110 s.
    // A value of 0 or less turns the skill off. InitBusSkill does not give the pause back when it
    // returns early.
    const float now = TimeScaleManager::ScaledTime();
    if (gun.skin.BusDelayMin <= 0 || gun.skillTimers.get(kind) >= now) return false;
    gun.skillTimers.set(kind, now + gun.skin.BusDelayMin);
    return true;
}

const SkinSkill kBus(DamageType::Bus1, HasBusSkill, InitBusSkill);

DESCRIBE(BusBase, SkinStrike) {
    FIELDS(moveTime, body);
}
DESCRIBE(BusSkill, SkinStrike) {}
DESCRIBE(BusOwner, Component) {}

}  // namespace QProject
