/*
 * Throws shurikens from behind the player that burst where they come down. Shuriken runs the cast:
 * Init throws the first at the target, Update the others after ever shorter waits, and DrawSpot
 * picks places that keep apart. Throw spawns a ShurikenItem for each, which flies its curve
 * through two tweens and then calls OnMoveComplete. That callback spawns a ShurikenExplode at the
 * landing place, and only this one deals damage, in pulses until its lifetime is over.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The burst of a shuriken. It pulses, ever wider and weaker.
class ShurikenExplode : public SkillObject {
public:
    // Authored.
    float EXPL_INCRE_RADIUS = 0.25f, EXPL_AOE = 2.5f;
    float lifetime = 0;  ///< seconds

    void Init(const Handle<PlayerController>& owner, double dmg) {
        Begin(owner, dmg);
        // aoe grows during a run, so it starts anew from the authored value, which stays
        // unchanged.
        aoe = EXPL_AOE;
        Pulse();
        SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
        After(lifetime, [this] { Despawn(); });
    }

private:
    static constexpr float RAGDOLL_FORCE = 20000, DMG_INTERVAL = 0.3f;

    void Update(float deltaTime) override {
        // Pulse sets the countdown itself, so the pulse made by Init delays the next one by a full
        // interval.
        if ((countDealDm -= deltaTime) < 0) Pulse();
    }

    // Hits those in reach, then widens and weakens the next pulse. With the default sizes and a
    // damage of 100 it deals 100 within 2.5, 50 within 2.75 and 25 within 3.
    void Pulse() {
        for (const Handle<RovivuBase>& zombie : RovivusWithin(object().position(), aoe)) {
            if (!IsAlive(zombie)) continue;
            const BulletDamage hit =
                HitAwayFrom(object().position(), *zombie, player, damage, DamageType::Shuriken);
            DealSkillHit(*zombie, hit);
            // Comes after the damage, because only the dead are thrown. The cross product with up
            // sends them sideways, square to the line from the burst.
            ThrowBodyAlong(*zombie, cross(hit.dir, Vector3::up()), RAGDOLL_FORCE);
        }
        aoe += EXPL_INCRE_RADIUS;
        damage /= 2;
        countDealDm = DMG_INTERVAL;
    }

    float countDealDm = 0, aoe = 0;
};

/// One shuriken in its flight: out along a curve, a short halt, and down on its spot.
class ShurikenItem : public SkillObject {
public:
    Handle<SceneObject> core;  ///< authored: the model
    // Must be set before the flight of 0.3 + 0.2 + 0.2 = 0.7 seconds is over, as it is called
    // without a check.
    std::function<void(const Vector3&)> OnMoveComplete;

    /// `movingPoint`: the four points of the curve.
    void StartMove(const Handle<PlayerController>& owner, const List<Vector3>& movingPoint, bool isLeft) {
        constexpr float kBanks = 30, kBankTime = 0.2f;
        // No damage of its own; the burst brings it.
        Begin(owner, 0);
        core->setLocalEulerAngles({0, 0, isLeft ? zLeftRot : zRightRot});
        List<Vector3> phase1Move, phase2Move;
        // Samples the curve at i / 9. Points 0 to 4 reach t = 0.44, where the halt is, and points
        // 5 to 9 go from 0.56 to 1, which is exactly the spot.
        for (int i = 0; i < totalPoint; ++i) {
            (i < stopPoint ? phase1Move : phase2Move)
                .add(QUtil::CalculateCubicBezierPoint(float(i) / (totalPoint - 1), movingPoint[0],
                                                      movingPoint[1], movingPoint[2], movingPoint[3]));
        }
        tweenLocalRotation(object(), object().localEulerAngles() + Vector3{0, 0, isLeft ? kBanks : -kBanks},
                           kBankTime);
        // phase2Move is captured by copy, since the local list is gone when the first tween
        // completes.
        tweenPath(object(), phase1Move, phase1MoveTime).ease(Easing::OutSine).onComplete([this, phase2Move] {
            tweenPath(object(), phase2Move, phase2MoveTime)
                .delay(delay)
                .ease(Easing::InQuad)
                .onComplete([this] {
                    // The place is handed over before Despawn gives the object back.
                    OnMoveComplete(object().position());
                    Despawn();
                });
        });
    }

private:
    static constexpr float zRightRot = 150, zLeftRot = -117;
    static constexpr int totalPoint = 10, stopPoint = 5;
    static constexpr float phase1MoveTime = 0.3f, phase2MoveTime = 0.2f, delay = 0.2f;
};

/// Throws five shurikens, ever faster: at the zombie that was hit, and at spots around it.
class Shuriken : public SkillObject {
public:
    // Authored.
    Handle<ShurikenItem> baseItem;
    Handle<ShurikenExplode> baseExplode;
    float backLenOffset = 0.5f;  ///< behind the player, where a flight starts
    float DELAY_EACH_WAVE = 1;   ///< before the first one
    float WAVE_AOE = 5;          ///< around the target
    float EXPL_AOE = 2.5f;       ///< at least between two spots
    float APPEAR_ANGLE = 20, CURVE_WIDTH = 2, APPEAR_HEIGHT = 0.4f, FRONT_LEN = 4;  ///< of the turning point

    void Init(const Handle<RovivuBase>& target, const Handle<PlayerController>& owner, double dmg);

private:
    static constexpr int NUM_OF_WAVE = 4;

    void Update(float deltaTime) override;
    Vector3 DrawSpot();
    void Throw(const Vector3& spot);

    Handle<RovivuBase> zb;
    float countTime = 0;  ///< to the next wave
    int countWave = 0;
    Vector3 originPos;
    List<Vector3> cacheExplodePos;  ///< the spots so far
    int timeRun = 0;                ///< draws so far
    Vector3 tmp;                    ///< the last of them
};

void Shuriken::Init(const Handle<RovivuBase>& target, const Handle<PlayerController>& owner, double dmg) {
    Begin(owner, owner->gun->skin.ShurikenDamageRate * dmg);
    zb = target;
    cacheExplodePos.clear();
    // Kept as a value: the later spots lie around this place even if the zombie walks off or is
    // gone.
    originPos = zb->object().position();
    countWave = timeRun = 0;
    countTime = DELAY_EACH_WAVE;
    Throw(originPos);
}

void Shuriken::Update(float deltaTime) {
    constexpr float kSooner = 0.2f;
    if ((countTime -= deltaTime) > 0) return;
    ++countWave;
    // With the default delay the waits are 1, 0.8, 0.6 and 0.4 seconds, so the throws come at
    // about 0, 1, 1.8, 2.4 and 2.8.
    countTime = DELAY_EACH_WAVE - kSooner * float(countWave);
    // Waves 2 and 4 go straight at a boss, wherever it is by then. The others, and all waves
    // against common zombies, take a drawn spot.
    const bool isAtBoss = zb && !zb->isDespawned && zb->IsBossType() && countWave % 2 == 0;
    Throw(isAtBoss ? zb->object().position() : DrawSpot());
    if (countWave == NUM_OF_WAVE) Despawn();
}

// Draws places in a circle around originPos until one keeps its distance from the earlier spots
// and has ground below. The limit of 50 draws holds for the whole cast, not for each call. Once it
// is used up, the last draw is returned as it is, without ground and perhaps close to another
// spot.
Vector3 Shuriken::DrawSpot() {
    constexpr int kMostDraws = 50;
    const auto isNear = [this](const Vector3& spot) { return distance(spot, tmp) < EXPL_AOE; };
    while (++timeRun <= kMostDraws) {
        const Vector2 aside = gameRandom().insideUnitCircle() * WAVE_AOE;
        tmp = originPos + Vector3{aside.x, 0, aside.y};
        if (cacheExplodePos.find(isNear)) continue;
        if (const auto ground = CastGround(tmp, zb ? GroundRayStart(*zb) : 0)) return *ground;
    }
    return tmp;
}

void Shuriken::Throw(const Vector3& spot) {
    constexpr float kScale = 0.35f;
    // Throws at the target and at a boss are remembered too, so drawn spots also keep away from
    // them.
    cacheExplodePos.add(spot);
    const Vector3 eye = player->object().position();
    const bool isLeft = gameRandom().below(2) == 0;
    const List<Vector3> sides = QUtil::TwoPosAppearInfrontPlayer(eye, ViewOf(*player).withY(0), FRONT_LEN,
                                                                 APPEAR_ANGLE, APPEAR_HEIGHT);
    // Only a control point: the curve is pulled toward it but doesn't pass through it. The random
    // shift makes each flight differ.
    const Vector3 turning = sides[isLeft ? 0 : 1] + gameRandom().insideUnitSphere();
    const Vector3 from = eye - (spot - eye).normalized() * backLenOffset;
    const Vector3 bulge =
        (isLeft ? QUtil::CalMidPointLeft : QUtil::CalMidPointRight)(from, turning, CURVE_WIDTH);

    const Handle<ShurikenItem> item =
        gunController->PoolSpawn(baseItem->object(), from)->component<ShurikenItem>();
    item->object().setLocalScale(Vector3::one() * kScale);
    item->object().setForward(spot - from);
    item->StartMove(player, {from, bulge, turning, spot}, isLeft);
    // The last one lands when this object is back in its pool.
    item->OnMoveComplete = [owner = player, burst = baseExplode, dmg = damage](const Vector3& place) {
        // Works on captured copies and not on members, as a new cast may already have changed
        // those. The damage is the one of the throw.
        owner->gun->PoolSpawn(burst->object(), place)->component<ShurikenExplode>()->Init(owner, dmg);
    };
}

void InitShurikenSkill(const SkinTrigger& hit) {
    // Without a target nothing is spawned, so Init can rely on having one.
    const auto copy =
        hit.target ? hit.Spawn("Shuriken", "FX_Shuriken", hit.target->object().position()) : nullptr;
    if (!copy) return;
    copy->component<Shuriken>()->Init(hit.target, hit.player, hit.damage);
    copy->setForward(LevelWayToTarget(hit));
    SkinShots::ShowName(DamageType::Shuriken);
}

const SkinSkill kShurikenSkill(DamageType::Shuriken,
                               SkinSkill::Timed(&SkinSkills::ShurikenRate, &SkinSkills::ShurikenDelayMin),
                               InitShurikenSkill);

DESCRIBE(ShurikenExplode, SkillObject) {
    FIELDS(EXPL_INCRE_RADIUS, EXPL_AOE, lifetime);
}
DESCRIBE(ShurikenItem, SkillObject) {
    FIELDS(core);
}
DESCRIBE(Shuriken, SkillObject) {
    // Lists only what is authored. The counters and spots of a cast are set by Init.
    FIELDS(baseItem, baseExplode, backLenOffset, DELAY_EACH_WAVE, WAVE_AOE, EXPL_AOE);
    FIELDS(APPEAR_ANGLE, CURVE_WIDTH, APPEAR_HEIGHT, FRONT_LEN);
}

}  // namespace QProject
