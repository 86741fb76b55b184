/*
 * Sets zombies alight and lets the fire spread from the dead to the living. InitHeatWaveSkill
 * starts the player's HeatWave, which HeatWaveOwner keeps; AddRovivus picks victims, Ignite
 * records them in burning, and Update deals the ticks and finds those that are over. Finish calls
 * AddRovivus again for a zombie that died, and so on until the generations or the head count run
 * out. HeatWaveLink deals no damage.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The spark that jumps from a dead zombie to the next one.
class HeatWaveLink : public SkinStrike {
public:
    void Setup(GunController& gun, const RovivuBase& from, const Handle<RovivuBase>& to) {
        Start(gun, 0);
        object().setPosition(strikes::TrunkOf(from));
        rovivu = to;
        // A spark that is used again still has the share of its last flight, which would end it at
        // once.
        share = 0;
    }

private:
    /// It arrives within a third of a second.
    void Update(float deltaTime) override {
        constexpr float kHastens = 3, kFarthest = 200;
        share += kHastens * deltaTime;
        if (!IsAlive(rovivu) || share >= 1) return Despawn();
        const Vector3 goal = strikes::TrunkOf(*rovivu);
        // The step starts from the current place, so it takes a share of the rest. At 60 frames a
        // second that is 5% and then 10% of what remains, 14.5% of the way after two frames if the
        // goal stands still.
        object().setPosition(lerp(Place(), goal, share));
        if (distance(Place(), goal) >= kFarthest) Despawn();
    }

    Handle<RovivuBase> rovivu;
    float share = 0;  ///< of the way that is left, taken in this frame
};

/// Sets two zombies on fire. From each that dies of it the fire jumps to two more, twice as hot. A player has
/// one for the whole battle.
class HeatWave : public SkinStrike {
public:
    static constexpr int maxConnect = 3;  ///< generations

    // Authored.
    Handle<SceneObject> firePrefab, reheatPrefab, splashPrefab, linkPrefab;
    // Counted over the generations together. Unlimited spreading would give 2 + 4 + 8 zombies, so
    // 8 leaves room for two in the third.
    int maxZobmie = 8;  ///< of one wave

    bool HasDone() const { return !IsActive || burning.empty(); }

    /// Those of an earlier wave burn on.
    void Init(GunController& gun, const Vector3& position, double dmg) {
        Start(gun, dmg);
        object().setPosition(position);
        rovivuCount = 0;
        // The target is not passed on. If it still lives, it is normally the nearest to its own
        // position; if the hit killed it, the fire starts on its neighbours.
        AddRovivus(position, 1, nullptr);
        PlayRumble();
    }

private:
    struct EffectData {
        Handle<RovivuBase> zombie;
        float SpawnTime = 0;
        int Time = 0;  ///< its generation, from 1
        Handle<SceneObject> FireFx, ReheatFx, SplashFx;
        float damCounter = 0;  ///< seconds to the next tick

        bool CanCauseDmg(float deltaTime) {
            // The counter starts at 0, so the first tick comes with the first Update that reaches
            // this test. Later ones are at least a second apart.
            if ((damCounter -= deltaTime) > 0) return false;
            damCounter = 1;
            return true;
        }
    };

    void AddRovivus(const Vector3& position, int generation, const Handle<RovivuBase>& source) {
        constexpr int kAtOnce = 2;
        RovivuList nearest = strikes::SpawnedAlive();
        // No zombie burns twice at a time, so Finish can find an entry by its zombie alone.
        nearest.removeWhere([this](const Handle<RovivuBase>& zombie) {
            return burning.findIndex([&](const EffectData& one) { return one.zombie == zombie; }) >= 0;
        });
        nearest.sort([&](const Handle<RovivuBase>& a, const Handle<RovivuBase>& b) {
            return squaredDistance(a->object().position(), position) <
                   squaredDistance(b->object().position(), position);
        });
        for (int i = 0; i < std::min(nearest.size(), kAtOnce) && rovivuCount < maxZobmie; ++i)
            Ignite(nearest[i], generation, source);
    }

    void Ignite(const Handle<RovivuBase>& zombie, int generation, const Handle<RovivuBase>& source) {
        // The splash sits on the dead source but is recorded with the new victim, so it comes off
        // when the victim's fire ends.
        burning.add({zombie, TimeScaleManager::ScaledTime(), generation, PutOn(zombie, firePrefab, true),
                     PutOn(zombie, reheatPrefab, true),
                     source ? PutOn(source, splashPrefab, false) : nullptr});
        ++rovivuCount;
        // The first zombies of a wave have no source, hence neither splash nor spark.
        if (!source) return;
        if (const auto link =
                strikes::As<HeatWaveLink>(gunController->PoolSpawn(linkPrefab, source->object().position())))
            link->Setup(*gunController, *source, zombie);
    }

    void Update(float deltaTime) override {
        constexpr float kBurns = 5;
        // Ticks, endings and jumps all wait while this state lasts.
        if (QSystem::instance()->gameCurState() == GameState::GAME_STATE_IGM) return;
        // Finish both adds to burning and removes from it, so it must not run while the loop below
        // walks that list.
        List<EffectData> doneRovivus;
        for (EffectData& one : burning) {
            // A zombie killed by a tick is noticed here on the next Update.
            if (!IsAlive(one.zombie) || TimeScaleManager::ScaledTime() - one.SpawnTime > kBurns) {
                doneRovivus.add(one);
            } else if (one.CanCauseDmg(deltaTime)) {
                // The shift doubles the damage with each generation: 2 times in the first, 4 times
                // in the second, 8 times in the third.
                BulletDamage hit =
                    SkillHitOn(*one.zombie, player, damage * (1 << one.Time), DamageType::HeatWave);
                hit.dir = Vector3::zero();
                DealSkillHit(*one.zombie, hit);
            }
        }
        for (const EffectData& one : doneRovivus) Finish(one);
    }

    void Finish(const EffectData& done) {
        for (const auto& effect : {done.FireFx, done.ReheatFx, done.SplashFx}) TakeOff(effect);
        // The cause of death is not asked, so a burning zombie killed by something else passes the
        // fire on too. One that outlives its 5 seconds does not, nor does one of the third
        // generation.
        if (done.zombie && done.zombie->isDead() && done.Time < maxConnect)
            AddRovivus(done.zombie->object().position(), done.Time + 1, done.zombie);
        burning.removeWhere([&](const EffectData& one) { return one.zombie == done.zombie; });
    }

    void OnDespawn() override {
        // The base takes off the effects that are still worn, so the entries can simply be
        // dropped.
        SkinStrike::OnDespawn();
        burning.clear();
    }

    List<EffectData> burning;
    int rovivuCount = 0;  ///< set on fire by this wave
};

/// On the player.
class HeatWaveOwner : public Component {
public:
    Handle<HeatWave> heatWave;
};

// Adds the component on first use. The reference lets InitHeatWaveSkill store a new wave in it.
static Handle<HeatWave>& HeatWaveOf(const PlayerController& player) {
    return player.object().getOrAdd<HeatWaveOwner>()->heatWave;
}

/// No wave of this player burns.
static bool CheckHeatWave(const PlayerController& player) {
    const Handle<HeatWave> wave = HeatWaveOf(player);
    return !wave || wave->HasDone();
}

static bool HasHeatWaveSkill(GunController& gun, DamageType kind) {
    // The roll stands last, so none is made while a wave still burns.
    return gun.skin.HeatWaveRate > 0 && CheckHeatWave(*gun.playerController) &&
           SkinSkill::RollTimed(gun, kind, gun.skin.HeatWaveRate, gun.skin.HeatWaveDelayMin);
}

static void InitHeatWaveSkill(const SkinTrigger& hit) {
    if (strikes::IsHidden(hit)) return;
    Handle<HeatWave>& wave = HeatWaveOf(*hit.player);
    // The place given here does not matter, since Init moves the wave to the target.
    if (!wave || !wave->IsActive)
        wave = strikes::As<HeatWave>(strikes::SpawnEffect(hit, "Effects/EF_HeatWave", {}));
    if (wave)
        wave->Init(hit.gun(), hit.target->object().position(), hit.damage * hit.skin().HeatWaveDamageRate);
    SkinShots::ShowName(DamageType::HeatWave);
}

const SkinSkill kHeatWave(DamageType::HeatWave, HasHeatWaveSkill, InitHeatWaveSkill);

DESCRIBE(HeatWaveLink, SkinStrike) {}
DESCRIBE(HeatWave, SkinStrike) {
    FIELDS(firePrefab, reheatPrefab, splashPrefab, linkPrefab, maxZobmie);
}
DESCRIBE(HeatWaveOwner, Component) {}

}  // namespace QProject
