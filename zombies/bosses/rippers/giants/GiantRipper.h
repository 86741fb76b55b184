#pragma once

#include "zombies/bosses/rippers/giants/EyeControl.h"
#include "zombies/bosses/rippers/giants/StoneControl.h"

namespace QProject {

class WeakpointUI;

/// Base of the two ripper bosses. Their hit points are shared among their eyes, which fire in volleys, and
/// they carry two stones.
class GiantRipper : public RovivuRipperBase {
public:
    // Seconds.
    static constexpr float LaserChargeTime = 12;      ///< of a volley's first eye, while all of them live
    static constexpr float ChargeInterval = 2;        ///< between two eyes that begin to charge
    static constexpr float FireInterval = 1;          ///< and that fire
    static constexpr float AnimEndChargeTime = 0.5f;  ///< that he needs to change his pose
    static constexpr float IntervalTimeForAtk = 5;    ///< between two volleys
    static constexpr float WanderMinRange = 15;       ///< metres; he comes no nearer
    static constexpr double kDamageRate = 1.5;        ///< of all that hurts him

    static constexpr NameId EyeParam = "Eye", EyeBlend1Param = "EyeBlend", EyeBlend2Param = "EyeBlend2",
                            EyeBlendTypeParam = "AttackBlendType", ChargingParam = "IsCharging",
                            FacePlayerParam = "FacePlayer", AttackTreeTrigger = "AttackTreeTrigger";

    // Authored.
    Handle<SceneObject> deadFx;
    List<Handle<SceneObject>> stoneFxs;  ///< shown as he appears
    List<StoneControl> stoneTFs;
    Handle<SceneObject> deathEyeFxPrefab, chargedEyeFxPrefab, stoneBehitFx;
    Handle<SoundClip> rageSound, wpExlosionSound, rightFootSound, leftFootSound, eyeDeadSound,
        bodyExplosionSound, stoneBehitSound, stone1OnPlayerSound, stone2OnPlayerSound;
    Handle<WeakpointUI> weakpointUI;

    OrderedMap<HitType, Shared<EyeControl>> eyeControls;
    OrderedMap<RovivuPart, StoneControl*> stoneControls;  ///< those of `stoneTFs`
    double laserBehitHp = 0;                              ///< damage that puts a charging eye out
    double StoneMaxHp = 0;
    int normalAttackCount = 0;                   ///< volleys begun
    HitType playerHitType2 = HitType::BodyIdle;  ///< what hit the player last

    // --- His life (GiantRipper.cpp) -----------------------------------------------------------------------

    void Despawn(bool force) override;
    void DoWin();  ///< some seconds from now
    bool IsDeadExtention() override { return IsInitialized() && GetAliveEyes() == 0; }
    bool isImmune() const override { return IsIn(RovivuState::Appear); }
    bool IsReadyForAttack() const override { return true; }
    void TriggerAnimator(RovivuState state) override;
    float AGENT_HEIGHT() const override { return 6.5f; }
    float AGENT_RADIUS() const override { return 2.5f; }
    int AGENT_PRIORITY() const override { return 50; }

    // Events of his clips.
    void PlayLeftFootSound() override { PlayClip(leftFootSound); }
    void PlayRightFootSound() override { PlayClip(rightFootSound); }
    void TriggerWander() { Trigger(kWander); }
    void ResetWander() { wanderPoint.reset(); }
    void DoneCritAttack() { isInCritAtk = false; }
    virtual void ShowDeadFX();

    // --- Volleys and stones (GiantVolleys.cpp) ------------------------------------------------------------

    bool IsCharging() const { return isCharging; }
    int GetAliveEyes() const;
    void PoseForShot(const EyeControl& eye, bool isAlone);

    // Events of his clips.
    void SetLeftEyeAnimReady() { SetEyeReady(HitType::LeftEyeAttack); }
    void SetRightEyeAnimReady() { SetEyeReady(HitType::RightEyeAttack); }
    void SetLeftUpAnimReady() { SetEyeReady(HitType::LeftUpAttack); }
    void SetLeftDownAnimReady() { SetEyeReady(HitType::LeftDownAttack); }
    void SetRightUpAnimReady() { SetEyeReady(HitType::RightUpAttack); }
    void SetRightDownAnimReady() { SetEyeReady(HitType::RightDownAttack); }
    void SetAllReady();
    void ResetEyeBlendType() { eyeBlendType = -1; }
    void ShotFirstStone();
    void ShotSecondStone() { ShotStone(RovivuPart::Stone); }

    // --- Hits (GiantHits.cpp) -----------------------------------------------------------------------------

    using RovivuRipperBase::BeHit;
    void BeHit(const BulletDamage& hit) override;
    void OnBeHit(RovivuPart part, const Vector3& hitPos, double damage) override;
    void HandleFireDamage(double dmg, const List<RovivuPart>& parts) override;
    static void HideHPBar(const Handle<SceneObject>& go);

    using RovivuRipperBase::CheckAimablePart;
    bool CheckAimableParts(List<Handle<FastCollider>>& colliders) override;
    bool CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) override;
    Handle<RovivuPartDetectOnHit> GetRandomHitPart(List<int>&, float) override;

    /// The eye or stone that is nearest to the player's line of sight, if one is near.
    Handle<RovivuPartDetectOnHit> GetGunHitInfo(const GunController& gun) override;
    /// The one that is nearest to where `getPoint` takes its place, within `distCheck`.
    Handle<RovivuPartDetectOnHit> GetGunHitInfo(const std::function<Vector3(const Vector3&)>& getPoint,
                                                float distCheck);
    Handle<RovivuPartDetectOnHit> GetGunHitInfo(const Vector3& point, float distCheck);
    /// The first that a shot of the present gun meets between `point` and `point + direction`, and where.
    Handle<RovivuPartDetectOnHit> GetGunHitInfo(const Vector3& point, const Vector3& direction,
                                                Vector3& hitPoint);

protected:
    static constexpr RovivuPart kBuds = RovivuPart::RipperBossBud_LU | RovivuPart::RipperBossBud_LD |
                                        RovivuPart::RipperBossBud_RU | RovivuPart::RipperBossBud_RD;
    static constexpr RovivuPart kEyes = kBuds | RovivuPart::Head | RovivuPart::Hat | RovivuPart::Special;
    static constexpr RovivuPart kStones = RovivuPart::Stone | RovivuPart::Enviroment;

    // What the two do differently.
    virtual double ChargeHp(double eyeHp) = 0;  ///< `laserBehitHp`
    virtual int AttackNumber() const = 0;       ///< by which the animator knows his attack
    virtual bool FiresVolleys() const = 0;      ///< that attack is a volley
    virtual void SetupForAttack();              ///< he has turned to the player
    virtual void EndAttack();
    virtual float EyeBlendValue(const EyeControl& eye) const;
    virtual RovivuState StateAfterFlinch() const { return RovivuState::Move; }
    virtual void TakeHit(RovivuPart part, const Vector3& hitPos, double damage) = 0;
    virtual List<Handle<RovivuPartDetectOnHit>> PartsInLineOfFire() { return LivingTargets(); }

    // GiantRipper.cpp
    void BuildUpdateInit() override;
    void InitStateMachine() override;
    void RovivuUpdate() override;
    bool OnOtherIdleState() override;
    void StateAppear(Phase phase) override;
    void StateMove(Phase phase) override;
    void StateBeHit(Phase phase) override;
    void StateDead(Phase phase) override;
    virtual void StateWander(Phase phase);
    Shared<WeakPointsV2> RegisterWeakPoint(RovivuPart part);
    bool IsVolleyDue();  ///< the time until the next one then begins anew
    bool IsPlayerNear() const;
    bool IsAttacking() const { return IsInAttack() || isInCritAtk; }
    void EnterAttack();
    bool FaceForAttack();  ///< true once he faces the player and may decide again
    void ExitAttack();
    void SetPrepareDone(bool value);

    // GiantVolleys.cpp
    void SetIsCharging(bool value);
    void UpdateDeadEyes();  ///< late in every frame

    // GiantHits.cpp
    Shared<EyeControl> EyeHitAt(RovivuPart part, const Vector3& hitPos) const;  ///< also a dead one
    List<Handle<RovivuPartDetectOnHit>> LivingTargets() const;                  ///< eyes, then stones
    void HurtStone(RovivuPart part, double dmg);
    EyeControl::Wound HurtEye(EyeControl& eye, RovivuPart part, double dmg, bool behittable);
    void LoseTotalHP(double lost);
    void Flinch(float hitType);
    /// The hit as it is handed on to one of his parts.
    static SkillDamage PassedOn(SkillDamage hit, RovivuPart part, Skill_Type skillType = Skill_Type::None);
    void ShareAmongEyes(const SkillDamage& hit);
    bool MoveToEye(SkillDamage& hit) const;  ///< false when its part is no living eye
    void FindPartAlong(SkillDamage& hit, const Vector3& from);
    void LogSkillDamage(const SkillDamage& hit);
    void TakeSkillHit(SkillDamage hit);
    Handle<SceneObject> HitFxOn(RovivuPart part) override;

    float movementTime = 0;    ///< seconds since his last attack
    float idleBehitTimer = 0;  ///< until a hit makes him flinch again
    bool isInCritAtk = false;
    Vector3 originPos;  ///< where he appeared
    std::optional<Vector3> wanderPoint;

private:
    void MakeEyes();
    void Walk(float delta);
    void WatchForLostEvents(float delta);
    void OnStateChangeHandler(StateMachine&) override { timeInState = 0; }
    void CeaseFire();
    void BeginVolley();
    void UpdateLasers();
    void SetEyeReady(HitType eye);
    NameId GetEyeBlendTypeParam(bool& isFirst);
    void ShotStone(RovivuPart part);
    static void SwitchHPBar(Handle<SceneObject>& shown, const Handle<SceneObject>& next);
    void StartAfterEffects(const SkillDamage& hit);
    void DieOfSkill(const SkillDamage& hit);

    List<HitType> firingOrder;
    int eyeBlendType = -1;  ///< counts the shots of a volley
    bool isCharging = false, isFacingPlayer = false;
    bool isHitTaken = false;  ///< the core is about to tell of a hit that he has had
    float timeInState = 0;
    Handle<SceneObject> curHpEyeObj, curHpStoneObj;  ///< whose bars are shown
};

}  // namespace QProject
