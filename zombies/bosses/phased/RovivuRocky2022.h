#pragma once

#include "zombies/bosses/phased/BossActionData.h"
#include "zombies/bosses/phased/BossStones.h"
#include "zombies/bosses/phased/ScriptedBoss.h"

namespace QProject {

class RemapExplosionPosition;
class RockyUltimate;

enum class RockyAction : std::int32_t {
    None = 0,
    Idle = 1,
    Appear = 2,
    RoarAppear = 3,
    BeginLoop = 4,
    ThrowStone = 5,
    ThrowMultiStoneRight = 6,
    EndPhase = 7,
    MiniStun = 8,
    Showoff1 = 9,
    ShoulderCharge = 10,
    MeleeRightHand = 11,
    MeleeLeftHand = 12,
    MeleeTwoHands = 13,
    Knockback = 14,
    EyeOpen = 15,
    Ultimate = 16,
    Dead = 17,
    ThrowMultiStoneLeft = 18,
    SpawnRovivus = 19
};

/// The stone giant: he throws rocks from afar, charges, strikes with his fists, and opens an eye in his
/// chest.
class RovivuRocky2022 : public ScriptedBoss<RockyAction> {
public:
    RovivuRocky2022();

    // What his stones withstand when the action has no row.
    static constexpr float BigStoneHp = 0.02f, SmallStoneHp = 0.01f;
    // Metres from the player at which his runs end, and their speeds.
    static constexpr float BaseShoulderChargeDistance = 3.7f, BaseMeleeAttackDistance = 3.7f;
    static constexpr float BaseKnockbackDistance = 15;
    static constexpr float BaseShoulderChargeMoveSpeed = 3, BaseBackToMeleePosSpeed = 6;
    static constexpr float BaseKnockbackRangeMoveSpeed = 3;
    static constexpr float EyeOpenLoopDur = 4;

    // --- Authored -----------------------------------------------------------------------------------------

    Handle<Rocky2022ActionData> _actions;
    List<Handle<OBThrowByRovivu>> _baseBigStone, _baseSmallStone;
    Handle<SceneObject> _rHand, _lHand;
    Handle<SceneObject> _bracerGo;  ///< he wears it once the player knows him
    Handle<Renderer> _bracerMat;
    // Templates.
    Handle<SceneObject> _stoneSmallDestroyFx, _deadLightFx, _deadExplodeFx;
    Handle<RemapExplosionPosition> stoneExploFx;
    Handle<RockyUltimate> _ultimateFxBase;
    // Effects on him.
    Handle<SceneObject> _appearGateFx, _appearFlyingFx, _appearLandingFx, _bossAppearGroundFx;
    Handle<SceneObject> _pickUpBig, _pickUpSmall, _eyeOpenFx, _fxroar, _fxStomp, _fxUltimatePunch;
    Handle<SceneObject> _fireOnLHandFx, _fireOnRHandFx, _fxSparkleOnLArm, _fxSparkleOnRArm;

    List<ActionState> ImmuneAction;
    List<ActionState> _cannotCancelStune;  ///< a broken weak point doesn't stun him in these
    BossStones stones{*this};

    // --- As a zombie --------------------------------------------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Rocky2022; }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;
    void destroyed() override;
    void DoDespawn() override;
    bool isImmune() const override;
    DamageType GetCustomDmgType(DamageType input) override;
    DamageType GetCustomDmgType(DamageType input, RovivuPart part) override;
    List<Handle<FastCollider>> GetWeakPointColliers() override;
    void SetSlowMotion(float speed) override;
    void ResumeSlowMotion() override;
    void DestroyAllStones() override { stones.DestroyAllStones(); }

    void Trigger(ActionState state) override;
    ActionState GetNextAction() override;
    static RovivuPart GetWeakpartRamdom(const List<RovivuPart>& parts);

    // --- Events of his clips; a side of 1 is the left one -------------------------------------------------

    void BackToIdle();
    void AppearBegin();
    void AppearSlam1() { Sound("smash_hand6"); }
    void AppearSlam2() { Sound("smash_hand5"); }
    void AppearUION() { HideControls(false); }
    void AppearLanding();
    void AppearDone() { Trigger(GetNextAction()); }
    void Showoff1Done();

    void BeginPickUp(int type);  ///< 0: the big stone
    void ThrowPrepareStone() { PrepareStone(); }
    void PrepareStone() { TakeStone(false); }
    void ThrowPrepareMultiStone();
    void ThrowDone() override { ThrowStones(false); }
    void ThrowMultiDone() { ThrowStones(true); }

    void TwoHandOpenEyeBegin();
    void TwoHandOpenEye();
    void EyeOpenBegin();
    void BeginUtilmate() { PlayCamAnim("Ultimate"); }
    void DoAttackUltimateFX() { ShowEffect(_fxUltimatePunch); }
    void UltimateDone();

    void BeginShoulderCharge();
    void ShoulderChargeBeginMove();
    void ShoulderChargeEndMoveMove();
    void ShoulderChargeBackEndMove();
    void KnockbackBeginMove() { BeginMove(); }

    void BeginRoar() { ShowEffect(_fxroar); }
    void DoStompFx() { ShowEffect(_fxStomp); }
    void BeginFireOnArm(int dir) { ShowEffect(dir == 1 ? _fireOnLHandFx : _fireOnRHandFx); }
    void BeginSpakleOnArm(int dir);
    void StopSpakleOnArm(int dir) { (dir == 1 ? _fxSparkleOnLArm : _fxSparkleOnRArm)->setActive(false); }
    void BeginDead();

protected:
    void InitStateMachine() override;
    void GetActionPhase() override { ChooseScript(*_actions, {.jumpBeginsLoop = true}); }
    void OnStateChange() override;
    void LeaveStuckAction() override;
    void OnBreakWeakPoint() override;
    void OnBattleEvent(const BattleEvent& evt) override;
    void OnDeadHandler() override;
    void PlayDeath() override;
    void LandBlow(bool isFull) override;
    void WearMaterial(const Handle<Material>& material) override;

private:
    void StateIdle(Phase phase);
    void StateAppear(Phase phase);
    void StateShowoff1(Phase phase);
    void StateThrow(Phase phase);
    void StateMelee(Phase phase);
    void StateMeleeTwoHands(Phase phase);
    void StateEyeOpen(Phase phase);
    void StateUltimate(Phase phase);
    void StateShoulderCharge(Phase phase);
    void StateKnockback(Phase phase);

    void SetupEffects();
    static void ShowEffect(const Handle<SceneObject>& effect);
    void PlayCamAnim(NameId clip, bool playComplete = false);
    Routine Explode(float delay);

    void SetupStone();
    void TakeStone(bool isSmall);
    void ThrowStones(bool areSmall);
    void PlaceRubble(const Handle<SceneObject>& rubble, const Vector3& point) const;

    void ChargingSkill(Phase phase, RovivuPart weakPart, float delay);
    void CountDownHold();
    void ShowFirstEncounter();
    void PlayerCamFollowBoss(const Vector3& point, float duration);
    void DoStun();

    void BeginRun(float distance, float speed);
    Vector3 GetPosOnNavInFrontOfPlayerDistance(float distance) const;

    float _minDurationCount = 0;  ///< seconds for which `BackToIdle` is refused
    bool _finishAction = true;    ///< no run is under way
    bool _manualImmune = false;
    bool _showoff1Done = false;
    float _timer = 0;  ///< seconds that he still holds his fists up, or his eye open
    bool _openEye = false;
    bool _stunned = false;                             ///< since he picked up his stones
    ActionState _lastActionDoDmg = ActionState::None;  ///< whose row says what his blow or stone does
    RovivuPart _weakpart = RovivuPart::None;
    Handle<OBThrowByRovivu> _bigStone, _smallStone;  ///< the templates of this fight
    int _numSmallStone = 0;                          ///< in a volley
    float _randomRangeDes = 0;                       ///< how far a volley spreads
    std::optional<Vector3> _groundFxRest;
};

}  // namespace QProject
