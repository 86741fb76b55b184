/*
 * A cast goes through timed states: shoot the volley, wait, set off the bombs one by one, then
 * grant the barrier. Each bullet flies through a random point on an unseen board at the zombie;
 * its visible child swings to the side and does the touching. Touches travel back through
 * callbacks: zombies are reported to the skill, which limits the damage for each, and walls get a
 * bomb that the skill queues. Kills by bullets and bombs meet in one list, whose length sets the
 * strength of the barrier. A new cast first throws away whatever is left of the old one.
 */
#include <algorithm>
#include <functional>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/CDebug.h"
#include "core/definitions/QDefine.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/SkillManager.h"
#include "skills/casts/CastTools.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

/// Sticks to a wall or the ground until it is set off.
class PlasmaFlareBomb : public SkillObject {
public:
    // Authored.
    float range = 0, destroyDelayAfterExplode = 0;
    Handle<SceneObject> explodeEffect, focusEffect;

    // Must be set before Explode, which calls it without a test; an empty function would throw.
    // The skill sets it as soon as the bomb is handed over.
    std::function<void(const Handle<RovivuBase>&)> onRovivuKilledByBomb;  ///< not for bosses

    void Init(SpawnedSkill& owner, double dmg) {
        Begin(owner.player, dmg);
        skill = &owner;
        // Bombs come from a pool, and a used one still shows its explosion.
        explodeEffect->setActive(false);
        focusEffect->setActive(true);
    }

    void Explode() {
        explodeEffect->setActive(true);
        focusEffect->setActive(false);
        // The blow falls at once; the object stays for this delay so that the explosion can be
        // seen.
        After(destroyDelayAfterExplode, [this] { Despawn(); });
        for (const Handle<RovivuBase>& zombie : RovivusWithin(object().position(), range)) CauseDmg(zombie);
    }

private:
    void CauseDmg(const Handle<RovivuBase>& zombie) {
        // Besides sparing the dead a blow, this makes sure that a kill reported below is the work
        // of this bomb.
        if (!IsAlive(zombie)) return;
        Spawned::HitFrom(object().position(), *skill, zombie, damage, false);
        if (zombie->isDead() && !zombie->IsBossType()) onRovivuKilledByBomb(zombie);
    }

    Handle<SpawnedSkill> skill;
};

/// The part of a bullet that is seen and touches things.
class PlasmaFlareBulletEffect : public Component {
public:
    Handle<TrailRenderer> trailRenderer;  ///< authored
    std::function<void(const Handle<RovivuBase>&)> onHitZb;
    std::function<void(const Vector3&)> onHitWall;

    // Otherwise the trail of a reused object would stretch from its last place to the new one.
    void enabled() override { trailRenderer->clear(); }
    void triggerEntered(Collider& other) override {
        // Zombies are looked for first, so a zombie's collider can't count as a wall. For the
        // rest, the layer number becomes one bit to test against the mask: layer 10 gives bit 10.
        if (const Handle<RovivuBase> zombie = other.object().componentUpwards<RovivuBase>()) {
            if (onHitZb) onHitZb(zombie);
        } else if (onHitWall && (QDefine::WallLayerMask & (LayerMask(1) << other.object().layer()))) {
            onHitWall(object().position());
        }
    }
};

/// Flies an arc to its goal, through zombies and walls; each wall gets a bomb.
class PlasmaFlareBullet : public SkillObject {
public:
    // Authored.
    Handle<PlasmaFlareBulletEffect> effect;
    Curve curve;  ///< of its swing, along the way
    float speed = 1;
    Handle<SceneObject> bombTemplate, impactEffectTemplate;

    // Both callbacks are called without a test, so they must be set before the bullet can touch
    // anything.
    std::function<void(const Handle<PlasmaFlareBomb>&)> onSpawnBomb;
    std::function<void(const Handle<RovivuBase>&, double)> onHitRovivu;

    /// `offCenter`: metres from the middle of the volley; the outer ones swing wider.
    void Init(const Handle<PlayerController>& owner, double dmg, const Vector3& destination, float offCenter,
              bool fromLeft, const Vector3& normal) {
        // A bullet 2 m off centre gets a bend of 0.06, so over a way of 10 m it swings out by up
        // to 0.6 m. One through the very centre flies straight.
        constexpr float kBendEachMetre = 0.03f;
        Begin(owner, dmg);
        flight.Start(object(), destination, speed, offCenter * kBendEachMetre, fromLeft);
        impactNormal = normal;
        effect->onHitZb = [this](const Handle<RovivuBase>& zombie) { OnHitZb(zombie); };
        effect->onHitWall = [this](const Vector3& position) { OnHitWall(position); };
    }

private:
    void Update(float deltaTime) override {
        // Arrives also advances the clock, so it has to run once in each step. On arrival the
        // bullet goes without a last move.
        flight.Arrives(deltaTime) ? Despawn()
                                  : flight.Move(object(), effect->object(), curve, speed * deltaTime);
    }

    // The bullet is not stopped here and may hit further zombies on its way.
    void OnHitZb(const Handle<RovivuBase>& zombie) {
        if (!IsAlive(zombie)) return;
        SpawnImpactEffect();
        onHitRovivu(zombie, damage);
    }

    void OnHitWall(const Vector3& position) {
        SpawnImpactEffect();
        const Handle<SceneObject> bomb = gunController->PoolSpawn(bombTemplate, position);
        StandOnSurface(*bomb);
        // The bomb is not ready until the skill's callback has given it damage and owner.
        onSpawnBomb(bomb->component<PlasmaFlareBomb>());
    }

    void SpawnImpactEffect() {
        constexpr float kShown = 2, kScale = 0.3f;
        const auto impact = Casts::ShowFor(*gunController, impactEffectTemplate, object().position(), kShown);
        StandOnSurface(*impact);
        impact->setLocalScale(Vector3::one() * kScale);
    }

    void StandOnSurface(SceneObject& thing) const {
        // The normal comes from the ray that the skill cast before the flight, not from the touch
        // itself. With none, the thing keeps its rotation.
        if (impactNormal != Vector3::zero()) thing.setUp(impactNormal);
    }

    Casts::ArcFlight flight;
    Vector3 impactNormal;  ///< zero: it flies into the open
};

struct PlasmaFlareSkillSet {
    float damageMultiplier = 0;  ///< of a bullet, times the gun's
    int plasmaBulletCount = 0;
    bool hasProtectiveBarrier = false;
};

static const SkillName kPlasmaFlare("PlasmaFlare");

/// A volley of plasma through the zombie that was hit; after a pause the bombs that it has left go off.
class PlasmaFlareSkill : public SkillWithRows<PlasmaFlareSkillSet> {
public:
    // Places of this skill's three extra values in the manager's table; their number must agree
    // with GetOtherValueCount.
    static constexpr int MAX_DAMAGE_RATE_VAR = 3, EXPLODE_DELAY_VAR = 4, EXPLODE_DAMAGE_RATE_VAR = 5;

    // Authored. The bullets pass through an unseen board at the zombie.
    Handle<PlasmaFlareBullet> plasmaBulletTemplate;
    Vector3 plasmaBulletSpawnPointOffset;  ///< as the player sees it
    float bulletBoardMinDistance = 0, bulletBoardHalfWidth = 0, bulletBoardHalfHeight = 0;
    float shootDuration = 1, bombDuration = 1;

    QProject::DamageType DamageType() const override { return kPlasmaFlare; }
    int GetOtherValueCount() const override { return 3; }

    void destroyed() override {
        SpawnedSkill::destroyed();
        CDebug::Log(" plasma destroy");
    }

private:
    // The order matters: OnSpawnBomb takes every state before Done as one in which bombs may still
    // be queued.
    enum class PlasmaFlareState { None = 0, Shoot = 1, DelayBetween = 2, Bomb = 3, Done = 4, Disabled = 5 };

    void ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int row) override;
    void Update(float deltaTime) override;
    // Each state counts its time from zero; what was left over from the last one is dropped.
    void Enter(PlasmaFlareState state) { currentState = state, skillTime = 0; }
    void Shoot();
    void BeginBombs();
    void ExplodeBombs();
    void Finish();
    void SpawnNewBullet();
    void OnBulletHitRovivu(const Handle<RovivuBase>& zombie, double dmg);
    void OnSpawnBomb(const Handle<PlasmaFlareBomb>& bomb);
    void CountKill(const Handle<RovivuBase>& zombie);
    void OnDespawn() override;

    PlasmaFlareState currentState = PlasmaFlareState::None;
    float skillTime = 0, bombDelay = 0;  ///< seconds of this state, and between two bombs
    Vector3 boardPos;
    Quaternion boardRotation;
    int remainingBulletCount = 0;
    bool left = false;  ///< the side of the next bullet
    float maxDamageRate = 0, delayBetweenShootAndBomb = 0, explodeDamageRate = 0;
    List<Handle<PlasmaFlareBullet>> allBullets;
    List<Handle<PlasmaFlareBomb>> bombs;    ///< that wait, the oldest first
    OrderedMap<int, double> zbDamageTaken;  ///< from bullets, by the number of the zombie's life
    List<int> zombiesKilled;                ///< by the same
};

void PlasmaFlareSkill::ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int) {
    constexpr float kBoardHeight = 1.2f;
    // Its bullets and waiting bombs vanish without exploding, and its kills no longer count
    // towards a barrier.
    OnDespawn();  // of a sequence that still runs
    const Vector3 playerPos = Casts::GunPlace(*gunController);
    boardPos = evt.rovivu->object().position() + Vector3::up() * kBoardHeight;
    // Keeps the board from standing too close to the gun. With a minimum of 4 and a zombie 2 away,
    // the board moves out to 4 in the same direction.
    if (distance(boardPos, playerPos) < bulletBoardMinDistance)
        boardPos = playerPos + (boardPos - playerPos).normalized() * bulletBoardMinDistance;
    // The board faces the player, so its own x and y spread the bullets across the view.
    boardRotation = Quaternion::lookRotation(player->object().position() - boardPos);
    remainingBulletCount = currentSkillSet.plasmaBulletCount;
    maxDamageRate = skillManager.GetOtherValue(DamageType(), MAX_DAMAGE_RATE_VAR);
    delayBetweenShootAndBomb = skillManager.GetOtherValue(DamageType(), EXPLODE_DELAY_VAR);
    explodeDamageRate = skillManager.GetOtherValue(DamageType(), EXPLODE_DAMAGE_RATE_VAR);
    Enter(PlasmaFlareState::Shoot);
}

void PlasmaFlareSkill::Update(float deltaTime) {
    skillTime += deltaTime;
    switch (currentState) {
        case PlasmaFlareState::Shoot:
            return Shoot();
        case PlasmaFlareState::DelayBetween:
            if (skillTime >= delayBetweenShootAndBomb) BeginBombs();
            return;
        case PlasmaFlareState::Bomb:
            return ExplodeBombs();
        case PlasmaFlareState::Done:
            return Finish();
        default:
            return;
    }
}

void PlasmaFlareSkill::Shoot() {
    // Also returns for a row without bullets, before the division below.
    if (remainingBulletCount < 1) return;
    const float shootDelay = shootDuration / float(currentSkillSet.plasmaBulletCount);
    // Makes up for long frames: with 5 bullets in 1 s the delay is 0.2 s, so 0.5 s on the clock
    // fires two and keeps 0.1 s for the next frame.
    for (; skillTime >= shootDelay; skillTime -= shootDelay) {
        SpawnNewBullet();
        left = !left;
        if (--remainingBulletCount == 0) return Enter(PlasmaFlareState::DelayBetween);
    }
}

void PlasmaFlareSkill::BeginBombs() {
    // Four bombs in 1 s go off 0.25 s apart. The pace is fixed here, and bombs that arrive later
    // join the queue at the same pace. The minimum of 1 avoids dividing by zero when no wall was
    // hit.
    bombDelay = bombDuration / float(std::max(bombs.size(), 1));
    if (player->IsMain()) ShakeCamera();
    Enter(PlasmaFlareState::Bomb);
}

void PlasmaFlareSkill::ExplodeBombs() {
    // Tested at the start, so Done follows one update after the last bomb, or at once when there
    // are none.
    if (bombs.empty()) return Enter(PlasmaFlareState::Done);
    for (; skillTime >= bombDelay && !bombs.empty(); skillTime -= bombDelay) {
        const Handle<PlasmaFlareBomb> oldest = bombs.first();
        // Taken out of the queue before it explodes, so the explosion's callbacks find the list in
        // order.
        bombs.removeAt(0);
        oldest->Explode();
    }
}

/// The barrier takes one blow for each kill.
void PlasmaFlareSkill::Finish() {
    constexpr float kBarrierLasts = 5;
    // Three kills give Immortal(5, 3); without a kill there is no barrier. Kills made after this
    // point add nothing to it.
    if (currentSkillSet.hasProtectiveBarrier && !zombiesKilled.empty())
        player->Immortal(kBarrierLasts, zombiesKilled.size());
    Enter(PlasmaFlareState::Disabled);
}

void PlasmaFlareSkill::SpawnNewBullet() {
    constexpr float kFarthest = 100;
    // Mirrors the sideways part for the left: an offset of (0.5, 1, 0) becomes (-0.5, 1, 0).
    const Vector3 offset = scaled(plasmaBulletSpawnPointOffset, {left ? -1.0f : 1.0f, 1, 1});
    const Vector3 from = player->object().position() + player->object().directionToWorld(offset);
    const Vector3 onBoard{sharedRandom().range(-bulletBoardHalfWidth, bulletBoardHalfWidth),
                          sharedRandom().range(-bulletBoardHalfHeight, bulletBoardHalfHeight), 0};
    const Vector3 through = boardPos + boardRotation * onBoard;
    // The ray starts on the board and carries on along the bullet's line, so it finds a wall
    // behind the zombie and not one in front of it. Without a wall within 100 units the flight
    // ends on the board, with a zero normal.
    const auto wall = physics().ray(through, through - from, kFarthest, QDefine::WallLayerMask);

    const Handle<PlasmaFlareBullet> bullet = allBullets.add(SpawnItem(plasmaBulletTemplate, from));
    // Both callbacks are in place before Init starts the flight.
    bullet->onSpawnBomb = [this](const Handle<PlasmaFlareBomb>& bomb) { OnSpawnBomb(bomb); };
    bullet->onHitRovivu = [this](const Handle<RovivuBase>& zombie, double dmg) {
        OnBulletHitRovivu(zombie, dmg);
    };
    // The distance from the board's centre becomes the width of the swing: a point at (0.6, 0.8)
    // lies 1 m off.
    bullet->Init(player, gunController->damage * double(currentSkillSet.damageMultiplier),
                 wall ? wall->point : through, onBoard.length(), left, wall ? wall->normal : Vector3());
}

/// The last hit that counts may pass the limit.
void PlasmaFlareSkill::OnBulletHitRovivu(const Handle<RovivuBase>& zombie, double dmg) {
    const double* taken = zbDamageTaken.find(zombie->uuid);
    // With a gun damage of 100, a limit rate of 3 and bullets of 80, four hits count: before the
    // fourth the sum is 240, after it 320, and a fifth is refused. Bomb damage is not part of the
    // sum.
    if (taken && *taken >= gunController->damage * double(maxDamageRate)) return;
    zbDamageTaken.set(zombie->uuid, zbDamageTaken.get(zombie->uuid) + dmg);
    DealSkillHit(*zombie, SkillHitOn(*zombie, player, dmg, DamageType()));
    // Unlike the bombs, bullets also count a boss that they kill.
    if (zombie->isDead()) CountKill(zombie);
}

void PlasmaFlareSkill::OnSpawnBomb(const Handle<PlasmaFlareBomb>& bomb) {
    // Based on the gun's damage alone; the multiplier of the bullets plays no part.
    bomb->Init(*this, gunController->damage * double(explodeDamageRate));
    bomb->onRovivuKilledByBomb = [this](const Handle<RovivuBase>& zombie) { CountKill(zombie); };
    // That of a bullet which has flown very far would otherwise wait for ever.
    currentState < PlasmaFlareState::Done ? void(bombs.add(bomb)) : bomb->Explode();
}

void PlasmaFlareSkill::CountKill(const Handle<RovivuBase>& zombie) {
    // One life counts once, even if several bullets or bombs report its end.
    if (!zombiesKilled.contains(zombie->uuid)) zombiesKilled.add(zombie->uuid);
}

void PlasmaFlareSkill::OnDespawn() {
    // Stops Update from firing or exploding anything more. ActiveSkill calls this too, and then
    // enters Shoot afresh.
    currentState = PlasmaFlareState::Disabled;
    zbDamageTaken.clear();
    zombiesKilled.clear();
    Casts::DespawnAll(allBullets);
    Casts::DespawnAll(bombs);
}

DESCRIBE(PlasmaFlareBomb, SkillObject) {
    FIELDS(range, destroyDelayAfterExplode, explodeEffect, focusEffect);
}

// The callbacks are left out because they are set at run time, at each Init of the bullet.
DESCRIBE(PlasmaFlareBulletEffect, Component) {
    FIELDS(trailRenderer);
}

DESCRIBE(PlasmaFlareBullet, SkillObject) {
    FIELDS(effect, curve, speed, bombTemplate, impactEffectTemplate);
}

DESCRIBE(PlasmaFlareSkillSet) {
    FIELDS(damageMultiplier, plasmaBulletCount, hasProtectiveBarrier);
}

DESCRIBE(PlasmaFlareSkill, SpawnedSkill) {
    FIELDS(_skillSets, plasmaBulletTemplate, plasmaBulletSpawnPointOffset, bulletBoardMinDistance,
           bulletBoardHalfWidth, bulletBoardHalfHeight, shootDuration, bombDuration);
}

}  // namespace QProject
