/*
 * Answers a hit with an air raid: a shadow crosses the field while a marked strip at the target
 * blows up row by row. InitBombSkill finds a spot on the navigation mesh and starts two effects,
 * which then run on their own timers and share nothing. The shadow carries no damage; the strip
 * takes the hit's damage times the skin's rate and passes it on at each explosion.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The shadow of a bomber that sweeps over the field.
class BombShadow : public SkinStrike {
public:
    static constexpr float MAX_TIME_APPEAR = 5;

    float moveSpeed = 15;  ///< authored

    // Start gets a damage of 0, since the shadow hurts nobody. At the default 15 units a second it
    // covers 75 units before it despawns.
    void Init(GunController& gun, const Vector3& dir) {
        Start(gun, 0);
        object().setForward(dir);
        After(MAX_TIME_APPEAR, [this] { Despawn(); });
    }

private:
    void Update(float deltaTime) override { object().move(Vector3::forward() * (moveSpeed * deltaTime)); }
};

/// A marked strip of ground on which four rows of two bombs go off, from the player away.
class BombFloor : public SkinStrike {
public:
    static constexpr float MAX_TIME_APPEAR = 5, EXPLODE_TIME = 1.2f, RANDOM_EXPLODE_ROW = 0.1f,
                           FLOOR_EXIST_TIME = 2;
    static constexpr int BombExplodeRow = 4, BombExplodeColumn = 2;

    // Authored.
    Handle<SceneObject> ExplodeContainer, Floor;
    Handle<engine::Animator> Animator;  ///< of the marking
    Vector2 BombExplodeSize = {4, 9};   ///< width and length
    float delayPerRow = 0.4f;

    void Init(GunController& gun, const Vector3& facing, double dmg) {
        Start(gun, dmg);
        // The strip's own +z ends up pointing towards the player, which is why the largest
        // fraction in kAlong is the nearest row. The height is levelled so that the strip does not
        // tilt.
        object().lookAt(facing.withY(Place().y));
        // A strip that is used again still has its marking switched off by the timer below.
        Floor->setActive(true);
        Animator->rebind();
        // With the default delay, row 0 starts at 1.2 + 0.4 = 1.6 s and row 3 at 1.2 + 1.6 = 2.8
        // s, so the marking is gone before the last two rows. The despawn has to stay later than
        // the last blast.
        for (int row = 0; row < BombExplodeRow; ++row)
            After(EXPLODE_TIME + delayPerRow * float(row + 1), [this, row] { ExplodeRow(row); });
        After(FLOOR_EXIST_TIME, [this] { Floor->setActive(false); });
        After(MAX_TIME_APPEAR, [this] { Despawn(); });
    }

private:
    void ExplodeRow(int row) {
        constexpr float kAlong[BombExplodeRow] = {5 / 8.0f, 3 / 8.0f, 1 / 8.0f, -5 / 8.0f};  // of the length
        constexpr float kAcross[BombExplodeColumn] = {-1 / 4.0f, 1 / 4.0f};                  // of the width
        for (const float across : kAcross) {
            // Local to the container: with the size {4, 9}, row 0 has its bombs at x = -1 and 1
            // and at z = 5.625.
            const Vector3 point = {across * BombExplodeSize.x, 0, kAlong[row] * BombExplodeSize.y};
            // Each bomb draws its own delay, so the two of a row rarely go off in the same
            // instant.
            After(gameRandom().range(0.0f, RANDOM_EXPLODE_ROW),
                  [this, point] { Explode(ExplodeContainer->toWorld(point)); });
        }
    }

    void Explode(const Vector3& point) {
        player->CameraGrenadesExplose();
        Borrow(load<SceneObject>("Effects/BombCarpet/FX_BombExplode"), point);
        player->UseFireSpAbForBombExplosion(point, damage);
    }
};

static void InitBombShadow(const SkinTrigger& hit, const Vector3& from, const Vector3& dir) {
    if (const auto shadow =
            strikes::As<BombShadow>(strikes::SpawnEffect(hit, "Effects/BombCarpet/FX_BombShadow", from)))
        shadow->Init(hit.gun(), dir);
}

static void InitBombFloor(const SkinTrigger& hit, const Vector3& spot, const Vector3& facing) {
    if (const auto floor =
            strikes::As<BombFloor>(strikes::SpawnEffect(hit, "Effects/BombCarpet/FX_BombFloor", spot)))
        floor->Init(hit.gun(), facing, hit.damage * hit.skin().BombDamageRate);
}

static void InitBombSkill(const SkinTrigger& hit) {
    constexpr float kStep = 2;
    // IsHidden also catches a missing target, so the target can be used further down.
    const std::optional<Vector3> spot = strikes::IsHidden(hit) ? std::nullopt : strikes::MeshPoint(hit);
    if (!spot) return;
    // The shadow starts two units behind the player, while the strip faces a point two units in
    // front.
    const Vector3 eye = hit.player->object().position(), ahead = hit.player->object().forward() * kStep;
    // The shadow keeps to the ground: along the line from the eye it would sink at the target.
    InitBombShadow(hit, (eye - ahead).withY(spot->y),
                   (hit.target->object().position() - eye).withY(0).normalized());
    InitBombFloor(hit, *spot, eye + ahead);
    SoundManager::PlayAudio2D(EffectID::BombLaser);
    hit.ShowPopup(DamageType::Bomb);
}

const SkinSkill kBomb(DamageType::Bomb, SkinSkill::Timed(&SkinSkills::BombRate, &SkinSkills::BombDelayMin),
                      InitBombSkill);

DESCRIBE(BombShadow, SkinStrike) {
    FIELDS(moveSpeed);
}
DESCRIBE(BombFloor, SkinStrike) {
    FIELDS(ExplodeContainer, Floor, Animator, BombExplodeSize, delayPerRow);
}

}  // namespace QProject
