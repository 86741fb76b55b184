#pragma once

#include "battle/player/CameraAnim.h"
#include "zombies/bosses/walking/StuckWatch.h"
#include "zombies/kinds/minions/RovivuWalkMinion.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class RovivuWeaknessIndicator;
enum class EffectID : std::int32_t;
struct BattleEvent;

/// The surgeon's values: metres, seconds, and shares of his hit points.
struct BossSurgeonData {
    static constexpr float FAR_RANGE_ATTACK = 12, MELEE_RANGE_ATTACK = 4;
    static constexpr float SHOT_ADVANCE = 2.5f, SHOT_NEAREST = 5;  ///< nearer after each shot
    static constexpr float SKILL_CHARGE_TIME = 3.8f;
    static constexpr float RECOVERY_PENALTY_THRESHOLD = 0;  ///< from here on, new arms cost hit points
    static constexpr float RECOVERY_SACRIFICE_RATIO = 0.2f;
    static constexpr float RECOVERY_CHARGE_TIME = 2;  ///< on top of an attack's
    static constexpr float RECOVERY_STUN_TIME = 4;
    static constexpr float RECOVERY_STUN_REDUCE_TIME = 1;  ///< for each recovery that was broken
    static constexpr float RECOVERY_JUMPBACK_TIME = 0.7f, RIGHT_HAND_DASH_FORWARD_TIME = 0.9f;
    static constexpr float HAND_HP_RATIO = 0.05f, ARMOR_HP_RATIO = 0.005f;
    static constexpr float ARM_GLOW_MAX = 100, ARM_GLOW_MAX_OFFSET = 0.8f;
};

/// Has a shotgun with a claw for his left arm, and a rifle with a drill for his right. With both he shoots,
/// with one he strikes, with none he retreats and grows them again. Whatever he does charges first, and
/// damage on the marked part breaks the charge.
class RovivuBossSurgeon : public RovivuWalkMinion {
public:
    enum class BossSurgeonState : std::int32_t { CompleteBody = 0, NoRightArm = 1, NoLeftArm = 2, NoArm = 3 };
    enum class ActionType : std::int32_t { Shotgun, Sniper, KnifeClaw, Drill, Walk, Recovery };
    enum class ProtectType : std::int32_t { LeftArm = 0, RightArm = 1, Body = 2 };
    using Effect = Handle<ParticleSystem>;

    // --- Authored -----------------------------------------------------------------------------------------

    Vector3 appearPlace = {0, 0, -15};  ///< on the battle's stage
    Vector3 SizeColliderBoss = kBoxSize;
    Handle<RovivuWeaknessIndicator> WeaknessIndicator;
    Handle<SceneObject> LeftArmTrans, RightArmTrans;  ///< where that sits
    Handle<SceneObject> LeftArmObj, RightArmObj;
    List<Handle<RovivuPartDetectOnHit>> leftArm, rightArm;
    List<Effect> UIParticles;  ///< by `ActionType`
    Effect ShotgunMuzzel, ShotgunBlood, ShotgunWarning;
    List<Effect> ShotgunTrail;
    Effect SniperMuzzel, SniperTrail, SniperBlood, SniperWarning;
    Effect DrillDirt, DrillSmoke, Howl, Shockwave, LArmLost, RArmLost;

    // --- This life ----------------------------------------------------------------------------------------

    BossSurgeonState currentBodyState = BossSurgeonState::CompleteBody;
    ActionType lastActionType = ActionType::Walk;
    List<RovivuPart> protectedPart;                    ///< of the present charge
    double partHpProtector = 0, totalHpProtector = 0;  ///< damage that it still withstands, and did at first
    float totalChargeTime = 0, countChargeTime = 0;    ///< the second is what is left
    float countStunTime = 0;
    int countCancelRecoveryTime = 0;  ///< recoveries that were broken

    // --- His life and his attacks (RovivuBossSurgeon.cpp) -------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::BossSurgeon; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 2; }
    int AGENT_PRIORITY() const override { return 0; }
    bool isImmune() const override { return IsIn(RovivuState::Appear); }
    bool CheckStuck() override { return false; }  ///< he shoots from where he stands
    // Nothing makes him flinch or fall, and a lost arm only bursts.
    bool CanRagdoll() const override { return false; }
    bool CheckRagdoll() override { return false; }
    void OnBeHit(RovivuPart, const Vector3&, double) override {}
    void PlayAnimBehit(RovivuPart, AnimSkill) override {}
    void DropPart(const Handle<PlayerController>&, RovivuPart, const Vector3&) override {}

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void late() override;
    void enabled() override;
    void disabled() override;
    using RovivuWalkMinion::Dead;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) override;
    void DoDead() override;
    Routine BossEffGold(float delay, Handle<SceneObject> trans) override;
    void DoDespawn() override;

    void TriggerAnimator(RovivuState state) override;
    void TriggerBehit() override;
    void TriggerIdle() override;
    bool CanAttackPlayer() override;
    void OnAttackPlayer() override;
    void DecideNextAction();
    Effect ActiveParticle() const;

    // Events of his clips.
    void AttackDone() override;
    void FXAttackPhase1();
    void FXPreRecovery();
    void FXAppear();
    void DashForward();
    void DashBackBegin() { BeginDash(cacheDashBeginPos, BossSurgeonData::RECOVERY_JUMPBACK_TIME); }
    void JumpbackBegin() {
        shootsFrom = BossSurgeonData::FAR_RANGE_ATTACK;
        BeginDash(moveTargetPos, BossSurgeonData::RECOVERY_JUMPBACK_TIME);
    }
    void DashEnd();
    void JumpbackEnd() { DashEnd(); }
    void RecoveryDone() { Trigger(RovivuState::Idle); }
    void ForceImmune() { SetForceImune(true); }
    void StartProtectPart();

    // --- Charges and arms (SurgeonArms.cpp) ---------------------------------------------------------------

    void HandleProtectedPart(double inDmg, double& outDmg, RovivuPart hitpart, bool hitByAoe) override;
    void ChargingBreak();
    double GetProtectorHp() const { return totalHP * BossSurgeonData::ARMOR_HP_RATIO; }

protected:
    void InitStateMachine() override;
    void RovivuUpdate() override;
    void StateAppear(Phase phase) override;
    void StateIdle(Phase phase) override;
    void StateMove(Phase phase) override;
    void StateAttack(Phase phase) override;
    void StateDead(Phase phase) override;

private:
    static constexpr int kLoopSlot = 1;  ///< of the endless sounds

    static void Show(const Effect& effect, bool isOn = true);
    static void JoltView(CameraAnim::PosCamAnim clip);
    void HideWarnings();
    void Sound(EffectID id);
    void StopSounds(bool withLoop);
    void OnBattleEvent(const BattleEvent& evt);
    void OnGamePause();
    void OnGameResume();
    void SetForceImune(bool value);
    void ShowBars(bool isStart);
    void BeginAttack(ActionType action);
    void AttackOrDecide();
    void BeginDash(const Vector3& to, float seconds);
    void UpdateDash();

    void Protect(ProtectType toProtectPart);
    void RemoveProtect();
    void ShowCharge();
    void UpdateCharge();
    void StateHowl(Phase phase);
    void ResetRecovery();
    void UpdateStun();
    void HealHp();
    void UpdateBodyState();
    void LoseArm(const Handle<SceneObject>& arm, const Effect& burst);
    void ShowArms(float whole, float glow);  ///< from 0 to 1, and up to `ARM_GLOW_MAX`

    double totalLArmHp = 0, totalRArmHp = 0;
    Vector3 appearPos;  ///< he retreats there
    Vector3 moveTargetPos, cacheDashBeginPos;
    float movingBackTime = 0, countMovingTime = 0;  ///< of the present dash, and so far
    bool isMoving = false;
    float shootsFrom = BossSurgeonData::FAR_RANGE_ATTACK;
    bool chargeCanceled = false, attackDone = false, isHeal = false;
    bool _forceImune = false;  ///< only the log hears of it
    std::optional<EffectID> currentSoundId;
    StuckWatch watch;
};

}  // namespace QProject
