#pragma once

#include "zombies/bosses/walking/Missiles.h"
#include "zombies/bosses/walking/StuckWatch.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

/// Two times of the stone thrower, from a table that the game doesn't ship. He does without them.
struct RovivuBoss1Param {
    float MOVING_TIME = 0, IDLE_TIME = 0;
    static RovivuBoss1Param LoadParam();
};

/// The stone thrower: he walks up, throws on his way, and strikes. His armour drains by what it has absorbed;
/// when it breaks he staggers back, and it grows again.
class RovivuBoss1 : public RovivuWalkingBase {
public:
    enum class eBossState : std::int32_t { HaveArmor = 0, NoneArmor = 1, RegenArmor = 2, None = 3 };

    float TimeBoom = 3.5f;  ///< authored: seconds from his death to the blast

    Missiles stones;
    eBossState currentBossState = eBossState::HaveArmor;
    double currentArmor = 0;
    double reducedamage = 0;  ///< absorbed, and not yet drained from the armour
    bool isThrow = false;     ///< only then `ReduceHPBySkill` reaches him; nothing sets it

    // --- His life and his states (RovivuBoss1.cpp) --------------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Rocky; }
    float AGENT_HEIGHT() const override { return 3.3f; }
    float AGENT_RADIUS() const override { return 2.5f; }
    int AGENT_PRIORITY() const override { return 0; }
    float RaidbossRadius() const override { return 1; }

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    void UpdateInit() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void CacheStateManager() override;
    void frame() override;
    void step() override;
    void contactBegan(const Contact& contact) override;
    void contactEnded(const Contact& contact) override;
    void DeadDone(float /*timeLength*/) override {}  ///< he lies until after his blast
    void DoDespawn() override;
    void destroyed() override;

    bool FindTargetPlayer() override;
    void ChooseDestination() override;
    void OnPlayerReached();
    void OnTargetHit() override;
    void ThrowDone() override;
    AnimAttackType GetAttackType() override { return cacheAttackType; }
    std::optional<List<Handle<SceneObject>>> MissilesToAimAt() const override;  ///< none while he throws
    List<Handle<FastCollider>> GetWeakPointColliers() override;
    void DestroyAllStones() override { stones.BreakAll(); }

    void SetSlowMotion(float animSp) override;
    void ResumeSlowMotion() override;
    void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) override;
    void UnfreezeRovivu(const std::string& reason) override;

    // --- Armour and hits (Boss1Hits.cpp) ------------------------------------------------------------------

    float GetCurrentArmorByPercent() const override { return armor > 0 ? float(currentArmor / armor) : 0; }
    double GetCurArmor() override { return currentArmor; }
    using RovivuBase::BeHit;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void ReduceHPBySkill(AnimSkill skill, double hitDamage) override;

private:
    static constexpr float kFirstPush = 2;  ///< metres a second

    static bool IsInRaid();
    void CountDownToBlast(float delta);
    void Act(RovivuState state, float delta);
    void StateIdle(float delta);
    void StateMove(float delta);
    void StateBeHit(float delta);
    void StateThrow(float delta);
    void StateDead();
    bool IsWithinReach();
    void CountAttack();
    void TouchFence(const Contact& contact, bool touches);

    void UpdateArmour(float delta);
    void Stagger(const Vector3& direction);
    double BehindArmour(double hitDamage);
    void DieOfShot(const BulletDamage& hit, bool showsTotal);
    void SufferShot(const BulletDamage& hit, double hitDamage);
    void DieOfSkill(const SkillDamage& hit);
    void SufferSkill(const SkillDamage& hit);

    Handle<SceneObject> rHand;
    bool hasThrown = false;  ///< in the throw that still plays
    AnimAttackType cacheAttackType = AnimAttackType::None;
    int currentAttackCount = 0;  ///< left for his present target
    float moveDelay = 0;         ///< seconds until he walks on
    Vector3 drewBack;            ///< where he staggers to
    float deltaDrewBack = kFirstPush;
    bool enterCollider = false;  ///< a fence holds him
    bool playedAnimDead = false, beBoom = false;
    float currentTimeBoom = 0;
    StuckWatch watch;
};

}  // namespace QProject
