/*
 * Sends storms that drift after zombies, strike those in reach at intervals and end in an
 * explosion. ActiveSkill spawns a storm, which then runs its own states and calls back into the
 * skill: OnShockRovivu for its regular strikes, OnExploseComplete for the last one. Both lead to
 * Strike, which shows the lightning, deals the hit and may stun. The skill keeps the living storms
 * and the stunned zombies in lists, so that a despawn can remove the former and restore the
 * materials of the latter.
 */
#include <algorithm>

#include "battle/effects/LighttingEffect.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "skills/SkillManager.h"
#include "skills/casts/CastTools.h"
#include "skills/frame/SkillItem.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// Named ahead because each class needs the other: the skill keeps handles to storms, while the
// storm's base takes the skill as a parameter.
class TempestWrathItem;

struct StatTempestWrath {
    float HitRange = 0, ExplosionRange = 0;
    float Dps = 0;  ///< seconds between two strikes
    bool IsHitStun = false;
};

static const SkillName kTempestWrath("TempestWrath");

/// Each start sends a small storm after the zombies. All storms strike with the damage of the latest start.
class TempestWrathSkill : public Casts::SkillWithoutRows {
public:
    // Elements to ask of GetOtherValue: life in seconds, zombies for each strike, and the rate of
    // the explosion.
    static constexpr int LIFE_TIME_VAR = 3, MAX_TARGET_COUNT_VAR = 4, EXPLODE_DAMAGE_VAR = 5;

    // Authored.
    Handle<TempestWrathItem> _baseItem;
    Handle<SceneObject> _lighttingEffect, _explose, _beginLightningEffect, _floorLightningEffect,
        _beHitEffect;
    Handle<Material> _hitMaterial;
    float _height = 0, _speed = 0;  ///< of a storm, above the gun
    int _amountLightting = 1;       ///< bolts to each zombie
    StatTempestWrath _set1, _set3, _set5;

    QProject::DamageType DamageType() const override { return kTempestWrath; }
    int GetOtherValueCount() const override { return 3; }

    // Regular strikes use the common damage rate; the explosion passes its own.
    void OnShockRovivu(const Vector3& storm, const RovivuList& zombies) { Strike(storm, zombies, _dmgRate); }
    void OnExploseComplete(TempestWrathItem& storm, const RovivuList& zombies);

private:
    struct Shocked {
        Handle<RovivuBase> zombie;
        float secondsLeft = 0;
    };

    void ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int row) override;
    void Strike(const Vector3& storm, const RovivuList& zombies, double rate);
    void ShowLightning(const Vector3& storm, const Handle<RovivuBase>& zombie);
    void Shock(const Handle<RovivuBase>& zombie);
    void Update(float deltaTime) override;
    void OnDespawn() override;

    // Strike reads the stun from here, so the latest start also decides it for storms already in
    // flight.
    StatTempestWrath _skillSetApply;
    double _dmgRate = 1;
    float explosionDamageRate = 0;
    List<Shocked> _rovivuHitStunDic;
    List<Handle<TempestWrathItem>> _skillItems;
};

/// Drifts towards the nearest zombie, strikes a few again and again, and at its end all around it.
class TempestWrathItem : public SkillItem<TempestWrathSkill, StatTempestWrath> {
public:
    // Must follow Init, because the strike interval is read from the row. The target is cleared,
    // as a reused storm may still hold an old one.
    void Launch(const Vector3& direction, float lifeTime, int maxRovivuShock) {
        _direction = direction;
        _target = nullptr;
        // A negative count would make a bad range in Move; 0 simply strikes nobody.
        _maxRovivuShock = std::max(maxRovivuShock, 0);
        _lifeTimeCooldown.Restart(lifeTime);
        _atkCooldown.Restart(_skillSet.Dps);
    }

private:
    enum class TempestWrathState { Spawn = 0, Moving = 1, Explosion = 2 };

    void RegisterStates() override {
        // This state takes no time: it places the storm and moves on at once.
        Register(TempestWrathState::Spawn, [this] {
            object().setPosition(_startPos);
            SwitchTo(TempestWrathState::Moving);
        });
        Register(TempestWrathState::Moving, {}, [this](float step) { Move(step); });
        Register(TempestWrathState::Explosion, [this] {
            // The zombies around are gathered before the call, because the skill despawns this
            // storm inside it. Nothing may use the storm after that.
            _skillBase->OnExploseComplete(*this,
                                          RovivusAround(object().position(), _skillSet.ExplosionRange));
        });
        Casts::LogStates(*_sm, object().name());
    }

    void Move(float step) {
        const Vector3 place = object().position();
        // Striking comes before the check of the life time, so a storm whose two clocks run out in
        // the same step strikes once more and then explodes.
        if (_atkCooldown.RunsOut(step)) {
            RovivuList struck = InReach();
            if (struck.size() > _maxRovivuShock)
                struck.removeRange(_maxRovivuShock, struck.size() - _maxRovivuShock);
            _skillBase->OnShockRovivu(place, struck);
            _atkCooldown.Restart();
        }
        if (_lifeTimeCooldown.RunsOut(step)) return SwitchTo(TempestWrathState::Explosion);
        // One target is kept as long as it lives, even if another comes nearer.
        if (!_target || _target->livingState != RovivuLivingState::ROVIVU_LIVING)
            _target = QSystem::instance()->RovivuPool()->FindRovivuNearThisPos(place, nullptr);
        // The height difference is dropped, so the storm keeps its level. With no target it goes
        // on in its last direction, at first the player's.
        if (_target) _direction = (_target->object().position() - place).withY(0).normalized();
        // A step covers one unit at most: speed 5 over 0.02 seconds moves 0.1, but speed 100 would
        // give 2 and is held to 1.
        object().setPosition(place + _direction * clamp01(_skillBase->_speed * step));
    }

    Handle<RovivuBase> _target;
    Vector3 _direction;
    int _maxRovivuShock = 0;  ///< zombies of one strike
    Cooldown _lifeTimeCooldown, _atkCooldown;
};

void TempestWrathSkill::ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent&, int row) {
    const auto value = [&](int element) { return skillManager.GetOtherValue(DamageType(), element); };
    // Row 0 takes the first set, row 1 the second, and any other row the last.
    _skillSetApply = row == 0 ? _set1 : row == 1 ? _set3 : _set5;
    _dmgRate = skillManager.GetDmgRate(DamageType());
    explosionDamageRate = value(EXPLODE_DAMAGE_VAR);
    const Vector3 from = Casts::GunPlace(*gunController) + Vector3::up() * _height;
    const Handle<TempestWrathItem> storm = _skillItems.add(SpawnItem(_baseItem, from));
    storm->Init(*this, from, _skillSetApply.HitRange, _skillSetApply);
    // The direction is level, like the later ones. The count loses its fraction: 3.9 allows 3
    // zombies.
    storm->Launch(player->object().forward().withY(0).normalized(), value(LIFE_TIME_VAR),
                  int(value(MAX_TARGET_COUNT_VAR)));
}

void TempestWrathSkill::OnExploseComplete(TempestWrathItem& storm, const RovivuList& zombies) {
    constexpr float kShown = 3;
    // The place is read while the storm is still in use, since both the effect and the strike need
    // it after the despawn.
    const Vector3 place = storm.object().position();
    // Taken off the list first, so that OnDespawn can't despawn it a second time.
    _skillItems.remove(&storm);
    storm.Despawn();
    Casts::ShowFor(*gunController, _explose, place, kShown);
    Strike(place, zombies, double(explosionDamageRate));
}

void TempestWrathSkill::Strike(const Vector3& storm, const RovivuList& zombies, double rate) {
    constexpr float kFlash = 0.5f, kPush = 3;
    // A strike that reaches nobody shows no flash.
    if (!zombies.empty()) Casts::ShowFor(*gunController, _beginLightningEffect, storm, kFlash);
    for (const Handle<RovivuBase>& zombie : zombies) {
        ShowLightning(storm, zombie);
        // The rate scales the skill's damage for this strike: 200 at a rate of 1.5 deals 300.
        BulletDamage hit = SkillHitOn(*zombie, player, damage * rate, DamageType());
        hit.beHitPart = gameRandom().below(2) == 0 ? RovivuPart::BodyBelow : RovivuPart::BodyUpper;
        hit.dir = (Spawned::AimPointOf(zombie) - storm) * kPush;
        Casts::HitAndTellUnlessImmune(*zombie, hit);
        // Asked after the hit, which may have killed the zombie. The skill must still be active
        // too, since a zombie added once OnDespawn has emptied the list would miss that clean-up.
        // Bosses are never stunned.
        if (_skillSetApply.IsHitStun && !zombie->IsBoss() && IsAlive(zombie) && IsActive) Shock(zombie);
    }
}

void TempestWrathSkill::ShowLightning(const Vector3& storm, const Handle<RovivuBase>& zombie) {
    constexpr float kBolt = 0.3f, kSparks = 0.2f;  // seconds
    const Vector3 aim = Spawned::AimPointOf(zombie);
    for (int i = 0; i < _amountLightting; ++i) {
        if (const Handle<SceneObject> bolt = Casts::ShowFor(*gunController, _lighttingEffect, storm, kBolt))
            LighttingEffect::StartAction(*bolt, storm, aim, false);
    }
    // Sparks on the floor are for walkers only; the sparks on the body below are for every zombie.
    if (zombie->IsWalker())
        Casts::ShowFor(*gunController, _floorLightningEffect, zombie->object().position(), kSparks);
    Casts::ShowFor(*gunController, _beHitEffect, aim, kSparks);
}

void TempestWrathSkill::Shock(const Handle<RovivuBase>& zombie) {
    constexpr float kGlows = 1.2f;  // seconds after the last strike
    zombie->PlayAnimBehit(RovivuPart::None, AnimSkill::Electric);
    zombie->materials.UpdateMaterial(_hitMaterial, HeldRovivus::MainTexName, false);
    // An older entry has to go, or it would reset the material too early. Struck at 0 and again at
    // 1 second, the zombie glows until 2.2, not 1.2.
    _rovivuHitStunDic.removeWhere([&](const Shocked& shocked) { return shocked.zombie == zombie; });
    _rovivuHitStunDic.add({zombie, kGlows});
}

void TempestWrathSkill::Update(float deltaTime) {
    for (Shocked& shocked : _rovivuHitStunDic) {
        // Time is taken off before the handle is checked, so entries of vanished zombies expire as
        // well.
        if ((shocked.secondsLeft -= deltaTime) <= 0 && shocked.zombie)
            shocked.zombie->materials.ResetMaterials();
    }
    // Removed after the loop, because taking entries out during it would upset the iteration.
    _rovivuHitStunDic.removeWhere([](const Shocked& shocked) { return shocked.secondsLeft <= 0; });
}

void TempestWrathSkill::OnDespawn() {
    Casts::DespawnAll(_skillItems);
    // Zombies outlast the skill, and Update may no longer run for them, so the glow of each one is
    // ended here. The list is emptied in the same step.
    for (const Shocked& shocked : std::exchange(_rovivuHitStunDic, {})) {
        if (shocked.zombie) shocked.zombie->materials.ResetMaterials();
    }
}

DESCRIBE(StatTempestWrath) {
    FIELDS(HitRange, ExplosionRange, Dps, IsHitStun);
}

DESCRIBE(TempestWrathSkill, SpawnedSkill) {
    FIELDS(_baseItem, _lighttingEffect, _explose, _beginLightningEffect, _floorLightningEffect, _beHitEffect,
           _hitMaterial, _height, _speed, _amountLightting, _set1, _set3, _set5);
}

// Nothing is authored on the storm itself: its numbers come from the skill through Init and
// Launch.
DESCRIBE(TempestWrathItem, SkillObject) {}

}  // namespace QProject
