#pragma once

#include <vector>

#include "battle/effects/SoundPalette.h"
#include "zombies/bosses/rippers/RipperLaser.h"
#include "zombies/kinds/minions/RovivuWalkMinion.h"

namespace QProject {

class RovivuRipperSound;

/// Base of the walkers with lasers in their eyes. The kinds decide when these charge and fire.
class RovivuRipperBase : public RovivuWalkMinion {
public:
    /// Where a ripper was hit. From `RightEyeAttack` on they name its eyes, in the order of `fireTFs`.
    enum class HitType : std::int32_t {
        BodyIdle = 0,
        HeadIdle = 1,
        BodyAttack = 2,
        RightEyeAttack = 3,
        LeftEyeAttack = 4,
        RightUpAttack = 5,
        LeftUpAttack = 6,
        RightDownAttack = 7,
        LeftDownAttack = 8,
        All = 9,
        LeftHand = 10,
        RightHand = 11,
        TwoHand = 12
    };
    static constexpr RovivuState kWander = RovivuState::Howl;  ///< rippers don't howl
    static constexpr NameId IsInAtkParam = "IsInAttack";

    // Authored.
    Handle<SceneObject> laserPrefab, disabledEyeFxPrefab, soundPrefab, behitFx;
    List<Handle<SceneObject>> fireTFs;  ///< its eyes: right, left, right, left ...
    List<Handle<SceneObject>> deadFXs;
    List<Handle<SoundClip>> behitSounds;
    Handle<SoundClip> appearSound, attackSound, chargingSound, deathSound;
    std::string playerBehitPrefab, playerBehitPrefab2;  ///< effects on the screen of one whom it hits

    List<Shared<RipperLaser>> lasers;  ///< one for each eye; they stay for its next life

    bool IsInAttack() const { return isInAttack; }
    HitType GetHitType(RovivuPart part, const Vector3& hitPos, RovivuState state) const;
    virtual List<Handle<SceneObject>> GetAvailableFireTrans() const { return fireTFs; }
    virtual void RemoveDisabledFxs();

    // --- For its lasers, eyes and stones ------------------------------------------------------------------

    static Handle<PlayerController> player();
    virtual Handle<IEnemyTarget> Foe() const;  ///< whom it aims at and hurts
    Vector3 GetLaserAimPos() const;
    bool CheckEye(const Vector3& eyePos) const;  ///< nothing stands between it and its foe
    /// Follows its foe with a beam that fires. Other zombies in it take `dam`; without any they die.
    void SweepLaser(RipperLaser& laser, double dam);
    void HitFoe(double dam);

    /// Heard where the player is.
    static Handle<SoundSource> PlayClip(const Handle<SoundClip>& clip, SoundStyle style = {});
    static void StopChannel(Handle<SoundSource>& channel, float fadeDuration = 0);  ///< and forgets it

    // --- What every zombie answers ------------------------------------------------------------------------

    void ListDetectExplosion() override;
    void PlayHitFx(const Vector3& pos, RovivuPart part) override;
    AnimAttackType GetAttackType() override;
    std::string_view PlayerBehitEffect() const override { return playerBehitPrefab; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.5f; }
    int AGENT_PRIORITY() const override { return 25; }
    int GetNavMeshAgentId() const override { return navmeshAgentTypeId; }

    void StartAnim(AnimAppearType animType) override;
    void TriggerDead() override;
    void TriggerBehit() override;
    void TriggerMove() override;

    // Events of its clips.
    virtual void PlayLeftFootSound() {}
    virtual void PlayRightFootSound() {}
    void PlayAppearSound();

protected:
    static HitType EyeAt(int firePoint) { return HitType(int(HitType::RightEyeAttack) + firePoint); }
    static bool HasBattleEnded();
    static Vector3 PlayersEyes();
    static void SetAllActive(const List<Handle<SceneObject>>& objects, bool isActive);

    void BuildUpdateInit() override;
    void RovivuUpdate() override;
    void StateIdle(Phase phase) override;
    void StateMove(Phase phase) override;
    void StateDead(Phase phase) override;

    void SetIsInAttack(bool value);
    void ResetMove();
    bool CheckEyes() const;
    void CheckHitType(RovivuPart part, const Vector3& hitPos);  ///< tells the animator
    void LookAt(const Vector3& pos);

    bool HasPlayedThrough() const;  ///< the animator's state
    /// A copy that belongs to an eye, and goes when the lasers are made anew.
    Handle<SceneObject> MakeForEye(const Handle<SceneObject>& original, const Handle<SceneObject>& parent);
    virtual Handle<SceneObject> HitFxOn(RovivuPart /*part*/) { return behitFx; }

    float behitFxTimer = 0;      ///< seconds until the next spark may show
    float behitTimeCounter = 0;  ///< and the next reaction

private:
    /// What all rippers share.
    struct Family {
        Handle<RovivuRipperSound> SoundCtrl;
        std::vector<RayHit> cachedRovivuHits;  ///< of the last beam that looked; empty between battles
        List<BulletHit> bulletHits;
    };
    static Family& family();

    void MakeLasers();
    static void CheckRovivuLaserHit(RipperLaser& laser, const Handle<Collider>& collider, double dam,
                                    const Vector3& aimPos, int hitCount);

    bool isInAttack = false;
    List<Handle<SceneObject>> madeForEyes;
};

}  // namespace QProject
