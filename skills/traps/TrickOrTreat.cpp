/*
 * Sets down a pumpkin that holds the target and becomes stronger the longer it stands. Update lets
 * reach and size grow with time, while timers from Init raise the damage factor once a second.
 * Either the clock or an aimed shot, which arrives through TrickOrTreatTarget, leads to Explode,
 * and that uses the values reached by then.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/HittableObject.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A pumpkin that holds one zombie and grows in size, reach and force, until its time is up or it is shot.
class TrickOrTreat : public SkinStrike {
public:
    // Authored.
    float collisionRadius = 0;  ///< for shots, while it is small
    Handle<SceneObject> root;   ///< its middle
    float explosionTime = 5, minRange = 2, maxRange = 8, maxScale = 3;

    void Init(GunController& gun, const Handle<RovivuBase>& targetZb, double baseDmg, double ratio,
              float maxDamageRate, float increaseDamageRate) {
        constexpr int kGrowths = 5;
        constexpr float kVolume = 4;
        Start(gun, baseDmg);
        dmgRatio = ratio;
        range = minRange;
        currentTime = 0;
        Scale(1);
        object().setForward(ToPlayer());
        // From a ratio of 2 with steps of 0.5 and a cap of 4, the factor goes 2.5, 3, 3.5, 4 and
        // stays there. A shot at 3.5 seconds ends it after three rises.
        for (int second = 1; second <= kGrowths; ++second) {
            After(float(second),
                  [=, this] { dmgRatio = std::min<double>(maxDamageRate, dmgRatio + increaseDamageRate); });
        }
        Lock(targetZb, true);
        SoundManager::PlayAudio2D(EffectID::Pumpkin_Laught, 0, kVolume);
    }

    /// Only a shot that was aimed at it sets it off.
    void BeHit() {
        // A shot that comes after the end must not set off a second blast.
        if (!IsActive) return;
        const SceneObject& eye = player->mainCamera->object();
        // How far the pumpkin's middle lies from the line of sight, whatever its depth: 10 units
        // ahead and 0.3 aside gives 0.3.
        const float beside = projectOnPlane(root->position() - eye.position(), eye.forward()).length();
        // The allowance grows with the blast: collisionRadius at a range of 2, four times as much
        // at 8.
        if (beside < collisionRadius * range / minRange) Explode();
    }

private:
    void Update(float deltaTime) override {
        constexpr float kGrows = 0.5f;  // of its first size, each second
        // Tested before the range is worked out, so that it doesn't grow past maxRange.
        if ((currentTime += deltaTime) >= explosionTime) return Explode();
        // Halfway, at 2.5 of 5 seconds, this gives 2 + 6 * 0.5 = 5.
        range = minRange + (maxRange - minRange) * currentTime / explosionTime;
        Scale(currentScale + deltaTime * kGrows);
    }

    // Keeps the uncapped scale and limits only what is shown: from 1, at 0.5 a second, the cap of
    // 3 is reached after 4 seconds.
    void Scale(float scale) {
        currentScale = scale;
        object().setLocalScale(Vector3::one() * std::min(maxScale, scale));
    }

    void Explode() {
        UnlockRovivus();
        gunController->PoolSpawn(load<SceneObject>("Effects/EF_TrickTreatExplode"), Place());
        // Looks anew for those within the range of this moment, held or not.
        for (const Handle<RovivuBase>& zombie : RovivusAround(Place(), range))
            Hurt(*zombie, damage * dmgRatio, DamageType::TrickTreat);
        PlayBlast();
        Despawn();
    }

    float currentTime = 0, currentScale = 1;
    float range = 0;      ///< of the blast
    double dmgRatio = 0;  ///< on the damage of the shot
};

/// Beside the pumpkin's collider: what shots find.
class TrickOrTreatTarget : public HittableObject {
public:
    // Needs a TrickOrTreat on the same object, since the result is used directly.
    void BeHit() override { object().component<TrickOrTreat>()->BeHit(); }
};

static void IniTrickTreatSkill(const SkinTrigger& hit) {
    const std::optional<Vector3> spot = strikes::MeshPoint(hit);
    if (!spot) return;
    const SkinSkills& skin = hit.skin();
    if (const auto pumpkin =
            strikes::As<TrickOrTreat>(strikes::SpawnEffect(hit, "Effects/EF_TrickTreat", *spot))) {
        pumpkin->Init(hit.gun(), hit.target, hit.damage, skin.TrickTreatDamageRate,
                      skin.TrickTreatMaxDamageRate, skin.TrickTreatIncreaseDamageRate);
    }
    SkinShots::ShowName(DamageType::TrickTreat);
}

const SkinSkill kTrickTreat(DamageType::TrickTreat,
                            SkinSkill::Timed(&SkinSkills::TrickTreatRate, &SkinSkills::TrickTreatDelayMin),
                            IniTrickTreatSkill);

DESCRIBE(TrickOrTreat, SkinStrike) {
    FIELDS(collisionRadius, root, explosionTime, minRange, maxRange, maxScale);
}
DESCRIBE(TrickOrTreatTarget, HittableObject) {}

}  // namespace QProject
