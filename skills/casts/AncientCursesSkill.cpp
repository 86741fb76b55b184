/*
 * A hit on a zombie sends a zone along the ground from below the gun in that zombie's direction.
 * The skill finds the ground, spawns the zone and hands it a row of numbers; the zone then runs
 * through its own states, gathers the zombies in reach about five times a second and calls back
 * into the skill for each one it has not struck yet. The zone deals the poison, while blow, stun,
 * slow and throw come from the skill. One list of slowed zombies serves all zones of the skill, so
 * that effects and materials can be taken off again.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "skills/SkillManager.h"
#include "skills/casts/CastTools.h"
#include "skills/frame/SkillItem.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/Materials.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

// Named early because the skill holds a handle to it, while the zone needs the whole skill type;
// the skill's methods that use the zone are therefore defined after both.
class AncientCursesItem;

struct AncientCursesSkillSet {
    double dmgRate = 0;
    bool isToxic = false;
    double dmgRateToxicPerSecond = 0;
    float timeToxic = 0;
    bool isSlow = false;
    float rateSlow = 1, timeSlow = 0;  ///< a time below 0 has no end
};

static const SkillName kAncientCurses("AncientCurses");

/// A cursed zone glides from under the gun towards the zombie that was hit.
class AncientCursesSkill : public SkillWithRows<AncientCursesSkillSet> {
public:
    static constexpr int STUN_DURATION_VAR = 3;

    // Authored.
    Handle<AncientCursesItem> _baseSkill;
    Handle<SceneObject> _slowFx;
    Handle<Material> _slowMaterial;

    QProject::DamageType DamageType() const override { return kAncientCurses; }
    int GetOtherValueCount() const override { return 1; }

    /// At a zone's first touch: it is struck, stunned and thrown up.
    void AttackRovivu(const Handle<RovivuBase>& zombie, double baseDmg, const AncientCursesSkillSet& row);

private:
    /// It keeps its look until it dies.
    struct Cursed {
        Handle<RovivuBase> zombie;
        Handle<SceneObject> fx;
    };

    void ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int row) override;
    void Slow(const Handle<RovivuBase>& zombie, const AncientCursesSkillSet& row);
    int FindCursed(const Handle<RovivuBase>& zombie) const;
    void RemoveFx(const Cursed& cursed);
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override;
    void OnDespawn() override;

    // Read anew at each cast and shared by all zones of the skill, so a new cast also changes the
    // stun of a zone that still glides.
    float stunDuration = 0;
    List<Cursed> _slowRovivus;
};

/// The zone: it strikes each zombie once, and may poison at every touch.
class AncientCursesItem : public SkillItem<AncientCursesSkill, AncientCursesSkillSet> {
public:
    static constexpr float kRange = 3;

    Handle<SceneObject> _goToxic;  ///< authored
    Vector3 _direction;

private:
    enum class AncientCursesState { Spawn = 0, Moving = 1, Despawn = 2 };

    void RegisterStates() override {
        Register(AncientCursesState::Spawn, [this] { HandleStateSpawn(); });
        Register(AncientCursesState::Moving, {}, [this](float step) { HandleStateMoving(step); });
        Register(AncientCursesState::Despawn, [this] { HandleStateExplosion(); });
        Casts::LogStates(*_sm, object().name());
    }

    void HandleStateSpawn() {
        constexpr float kLives = 6, kMoves = 4, kTouchesEvery = 0.2f;  // seconds
        _goToxic->setActive(_skillSet.isToxic);
        _lifeTimeCooldown.Restart(kLives);
        _moveCooldown.Restart(kMoves);
        _atkCooldown.Restart(kTouchesEvery);
        // Without this, zombies noted in an earlier run of the same object would not be struck
        // again.
        _stunRovivus.clear();
        object().setPosition(_startPos);
        SwitchTo(AncientCursesState::Moving);
    }

    void HandleStateMoving(float step) {
        constexpr float kSpeed = 5;
        // Touches come before the end of life is checked, so a touch that falls due in the last
        // step still counts.
        if (_atkCooldown.RunsOut(step)) {
            AttackRovivus();
            _atkCooldown.Restart();
        }
        if (_lifeTimeCooldown.RunsOut(step)) return SwitchTo(AncientCursesState::Despawn);
        // The zone glides for 4 of its 6 seconds, about 20 units at speed 5, then lies still and
        // goes on striking. The clamp limits one step to 1 unit, so a step of 0.5 s moves it 1 and
        // not 2.5.
        if (!_moveCooldown.RunsOut(step)) object().move(_direction * clamp01(kSpeed * step), Axes::World);
    }

    void HandleStateExplosion() {
        constexpr float kFades = 2;  // seconds
        // Emission stops first and the object stays for 2 more seconds, so that particles in the
        // air can fade out.
        stopParticles(object());
        After(kFades, [this] { Despawn(); });
    }

    void AttackRovivus() {
        constexpr double kPoisonShare = 0.5;
        const RovivuList touched = InReach();
        for (const Handle<RovivuBase>& zombie : touched) {
            // A zombie is noted before its blow and skipped at later touches, even if it has left
            // the zone and come back.
            if (_stunRovivus.contains(zombie)) continue;
            _stunRovivus.add(zombie);
            _skillBase->AttackRovivu(zombie, damage, _skillSet);
        }
        if (!_skillSet.isToxic) return;
        // Half of the authored rate is passed on: with a rate of 0.4 and a damage of 100 the
        // poison is 20.
        const double poison = _skillSet.dmgRateToxicPerSecond * damage * kPoisonShare;
        for (const Handle<RovivuBase>& zombie : touched) {
            // Asked again here because the blow in the loop above may have killed the zombie.
            if (IsAlive(zombie)) zombie->harm.CrystalToxicEffect(player, poison, _skillSet.timeToxic, 0);
        }
    }

    Cooldown _lifeTimeCooldown, _moveCooldown, _atkCooldown;
    RovivuList _stunRovivus;
};

void AncientCursesSkill::ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int row) {
    constexpr float kLooksDown = 15;
    const std::optional<Vector3> ground = GroundBelow(Casts::GunPlace(*gunController), 0, kLooksDown);
    // With no ground within 15 units below the gun, the cast ends without a zone.
    if (!ground) return;
    stunDuration = skillManager.GetOtherValue(DamageType(), STUN_DURATION_VAR);
    const Handle<AncientCursesItem> zone = SpawnItem(_baseSkill, *ground);
    // Height is dropped so that the zone stays level. The direction is fixed here; the zone does
    // not follow the zombie afterwards.
    zone->_direction = (evt.rovivu->object().position() - player->object().position()).withY(0).normalized();
    zone->Init(*this, *ground, AncientCursesItem::kRange, _skillSets[Casts::RowFor(*player, row)]);
    if (player->IsMain()) ShakeCamera();
}

void AncientCursesSkill::AttackRovivu(const Handle<RovivuBase>& zombie, double baseDmg,
                                      const AncientCursesSkillSet& row) {
    constexpr float kInTheAir = 1.25f, kThrow = 800;
    Casts::HitAndTellUnlessImmune(*zombie,
                                  Casts::BlowFrom(player, zombie, row.dmgRate * baseDmg, DamageType()));
    // The blow may have killed the zombie or ended the skill. A slow added after that would leave
    // an entry and an effect that OnDespawn has already passed by.
    if (!IsAlive(zombie) || !IsActive) return;
    const bool isThrown = !zombie->IsBoss() && (zombie->IsWalker() || zombie.as<RovivuNormalNew>());
    if (row.isSlow && !zombie->IsBoss()) Slow(zombie, row);
    // A thrown zombie stays locked for its time in the air as well: a stun of 2 s becomes 3.25 s.
    // Bosses get the plain stun, without slow or throw.
    zombie->LockRovivuInDuration(stunDuration + (isThrown ? kInTheAir : 0), nullptr, true, nullptr);
    if (isThrown) zombie->ThrowUp(kThrow);
}

void AncientCursesSkill::Slow(const Handle<RovivuBase>& zombie, const AncientCursesSkillSet& row) {
    zombie->ForceSlowRovivu(row.rateSlow, row.timeSlow);
    // A second zone renews the slow, but effect and material are put on once; otherwise the list
    // would hold the zombie twice, and its death would remove just one effect.
    if (FindCursed(zombie) >= 0) return;
    zombie->materials.UpdateMaterial(_slowMaterial, HeldRovivus::MainTexName, false);
    _slowRovivus.add({zombie, QUtil::InstantiateFireFxOnZb(_slowFx, gunController, zombie, true)});
}

int AncientCursesSkill::FindCursed(const Handle<RovivuBase>& zombie) const {
    return _slowRovivus.findIndex([&](const Cursed& cursed) { return cursed.zombie == zombie; });
}

void AncientCursesSkill::RemoveFx(const Cursed& cursed) {
    if (cursed.fx && gunController) gunController->Despawn(cursed.fx, true);
    HeldRovivus::ResetMaterials(cursed.zombie);
}

void AncientCursesSkill::OnRovivuDead(const Handle<RovivuBase>& zombie) {
    const int found = FindCursed(zombie);
    if (found < 0) return;
    RemoveFx(_slowRovivus[found]);
    _slowRovivus.removeAt(found);
}

void AncientCursesSkill::OnDespawn() {
    // The list is emptied before the loop, so a call of OnRovivuDead during the clean-up finds
    // nothing to remove twice.
    for (const Cursed& cursed : std::exchange(_slowRovivus, {})) {
        RemoveFx(cursed);
        if (IsAlive(cursed.zombie)) cursed.zombie->ForceUnSlowRovivu();
    }
}

DESCRIBE(AncientCursesSkillSet) {
    FIELDS(dmgRate, isToxic, dmgRateToxicPerSecond, timeToxic, isSlow, rateSlow, timeSlow);
}

DESCRIBE(AncientCursesSkill, SpawnedSkill) {
    FIELDS(_skillSets, _baseSkill, _slowFx, _slowMaterial);
}

DESCRIBE(AncientCursesItem, SkillObject) {
    FIELDS(_goToxic);
}

}  // namespace QProject
