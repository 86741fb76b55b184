/*
 * Lets a heart fall near a zombie; after a delay it hurts the living zombies in range once and
 * freezes the survivors. InitHeartDropSkill finds the ground, spawns the strike and sets its size
 * and heading. From there timers drive it, from Init to DoDamage and on to the two calls of
 * Unfreeze. Those it froze are kept in the inherited zombies set, which decides who is let go.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A heart falls, hurts all around it, and stuns those who live.
class HeartDrop : public SkinStrike {
public:
    static constexpr float DMG_RANGE = 8, DMG_DELAY = 2.15f, LOCK_TIME = 4;

    Handle<SceneObject> locFx;  ///< authored: template of what a stunned zombie wears

    void Init(const RovivuBase& target, GunController& gun, double dmg) {
        constexpr float kMostBelow = 6;
        Start(gun, dmg * gun.skin.HeartDropDamageRate);
        // Keeps the heart at most 6 units below the target: with the ground at 0 and the target at
        // 10, it is lifted to 4.
        object().setPosition(Place().withY(std::max(Place().y, target.object().position().y - kMostBelow)));
        After(DMG_DELAY, [this] { DoDamage(); });
    }

private:
    static constexpr const char* kReason = "stun";

    void DoDamage() {
        constexpr float kMiddle = 3, kBossLockTime = 2;
        for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
            if (!IsAlive(zombie)) continue;
            // The sphere is centred 3 units above the heart's place. Its radius is in world units
            // and does not follow the scale set in InitHeartDropSkill.
            if (distance(zombie->object().position(), Place() + Vector3::up() * kMiddle) >= DMG_RANGE)
                continue;
            BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::HeartDrop);
            hit.dir = Vector3::up();
            DealSkillHit(*zombie, hit);
            if (!zombie->isDead()) {
                Freeze(zombie);
            } else if (zombie->beingFrozen) {
                // A zombie that was frozen before and died of this hit is not put in the set, so
                // the timers below would not release it.
                zombie->UnfreezeRovivu(kReason);
            }
        }
        // Both times count from the blast: bosses wake 2.15 + 2 = 4.15 s after Init, the others
        // after 6.15 s.
        After(kBossLockTime, [this] { Unfreeze(true); });
        After(LOCK_TIME, [this] { Unfreeze(false); });
        PlayBlast();
        player->CameraGrenadesExplose();
    }

    /// The mark comes from the pool of effects, since the zombie gives it back there.
    void Freeze(const Handle<RovivuBase>& zombie) {
        const Handle<SceneObject> mark = EffectPoolManager::SpawnEff(locFx);
        zombie->FreezeRovivu(kReason, mark);
        // The zombie may not have taken the mark, for instance when it already wears another.
        // Nobody else would give the spare one back.
        if (zombie->stune_eff != mark) EffectPoolManager::DeSpawnEff(mark);
        zombies.Add(zombie);
    }

    void Unfreeze(bool onlyBosses) {
        // Present returns a list of its own, so the set can shrink inside the loop. It leaves out
        // zombies that were despawned or have begun a new life since.
        for (const Handle<RovivuBase>& zombie : zombies.Present()) {
            if (onlyBosses && !zombie->IsBossType()) continue;
            zombies.Remove(zombie);
            zombie->UnfreezeRovivu(kReason);
        }
    }

    // Ends the stun if the heart goes before its timers do. This replaces the base cleanup, which
    // serves Lock and PutOn; a use of either in this class would need that cleanup as well.
    void OnDespawn() override { Unfreeze(false); }
};

static void InitHeartDropSkill(const SkinTrigger& hit) {
    constexpr float kScale = 1.5f, kForRocky = 0.5f, kForSailor = 2;
    const std::optional<Vector3> ground = hit.target ? strikes::GroundPoint(*hit.target) : std::nullopt;
    const auto heart =
        ground ? strikes::As<HeartDrop>(hit.Spawn("HeartDrop", "FX_HeartDrop", *ground)) : nullptr;
    if (!heart) return;
    const RovivuBase& target = *hit.target;
    heart->Init(target, hit.gun(), hit.damage);
    // Added to kScale: the heart gets 3.5 times the scale of a sailor, 2 times that of a rocky
    // zombie and 1.5 times that of another.
    const float heartDropScaleOffset = SkinShots::IsSailor(target) ? kForSailor
                                       : strikes::IsRocky(target)  ? kForRocky
                                                                   : 0;
    heart->object().setLocalScale(target.object().localScale() * (kScale + heartDropScaleOffset));
    const Vector3 away = (target.object().position() - hit.player->object().position()).withY(0);
    heart->object().setForward(gameRandom().below(2) == 1 ? -away : away);
    SkinShots::ShowName(DamageType::HeartDrop);
}

const SkinSkill kHeartDrop(DamageType::HeartDrop,
                           SkinSkill::Timed(&SkinSkills::HeartDropRate, &SkinSkills::HeartDropDelayMin),
                           InitHeartDropSkill);

DESCRIBE(HeartDrop, SkinStrike) {
    FIELDS(locFx);
}

}  // namespace QProject
