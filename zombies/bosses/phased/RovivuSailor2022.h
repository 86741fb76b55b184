#pragma once

#include "engine/math/Curve.h"
#include "zombies/bosses/phased/BossActionData.h"
#include "zombies/bosses/phased/BossStones.h"
#include "zombies/bosses/phased/ScriptedBoss.h"

namespace QProject {

class SC_EF_LoadEF_01;

enum class SailorAction : std::int32_t {
    None = 0,
    Idle = 1,
    Appear = 2,
    RoarAppear = 3,
    AttackRangedFront = 4,
    AttackRangedLeft = 5,
    AttackRangedRight = 6,
    AttackRangedTopdown = 7,
    RoarUtil = 8,
    JumpToPlayer = 9,
    AttackMeleeTopdown = 10,
    AttackMeleeLeft = 11,
    AttackMeleeRight = 12,
    JumpBack = 13,
    BeHit = 14,
    Stun = 15,
    Dead = 16,
    JumpPoint = 17,
    TurnLeft = 18,
    TurnRight = 19,
    AttackMeleeFront = 20,
    AtackRangedThrowBarrel = 21,
    AttackMeleeFrontAdvanced = 22,
    Swing = 23,
    Arming = 24,
    BeginLoop = 25,
    EndPhase = 26,
    AttackMeleeFrontLeft = 27,
    AttackMeleeFrontRight = 28,
    AppearWithAnchor = 29,
    SpawnRovivus = 30
};

/// The sailor as he came back: he leaps between the points of the scene's "SailorAppear", throws barrels,
/// swings an anchor on its chain, and jumps at the player with his fists.
class RovivuSailor2022 : public ScriptedBoss<SailorAction> {
public:
    RovivuSailor2022();

    enum class CamDir : std::int32_t {
        Left = 0,
        Right = 1,
        Front = 2,
        Center = 3,
        LeftDown = 4,
        RightDown = 5
    };
    static constexpr const char* BARREL_EXPLODE_STR = "Effects/EF_BoxExplosion_0001";

    // --- Authored; metres and seconds ---------------------------------------------------------------------

    Handle<Sailor2022ActionData> _actions;
    float _apearJumpHeight = 3, _apearBackDistance = 3;
    float _jumpPointFrontOfPlayerDistance = 2;
    float _jumpToPlayerHeight = 3, _jumpToPlayerDelay = 3, _jumpToPlayerDur = 0.7f, _jumpBackDelay = 0.3f;
    Curve _jumpCurve, _jumpBackCurve;  ///< share of the height, over a leap
    float _rotateTime = 0.5f, _delayRotate = 0.15f;
    List<Handle<OBThrowByRovivu>> _baseBigStone;  ///< templates of barrels
    int _baseStoneHp = 0;                         ///< when the throw has no row
    Handle<SceneObject> _rFist, _lFist, _barrelRoot;
    Handle<SceneObject> _anchorRoot, _anchorMesh;
    List<Handle<Renderer>> _anchorRens;
    Handle<Material> _defaultAnchorMat;
    Handle<SceneObject> _effectRage, _effectAnchorTrail, _effectJump, _effectAppear;
    Handle<SC_EF_LoadEF_01> _fxDead;

    BossStones stones{*this};

    // --- As a zombie --------------------------------------------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Sailor2022; }
    float FireScale() const override { return 3.5f; }
    float ScaleWeakpoint() const override { return 1.6f; }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void DoDespawn() override;
    void destroyed() override;
    bool isImmune() const override;
    List<Handle<FastCollider>> GetWeakPointColliers() override;
    void SetSlowMotion(float speed) override;
    void ResumeSlowMotion() override;
    BlowSide SideOfBlow() const override;
    void DestroyAllStones() override { stones.DestroyAllStones(); }
    void EffGold(float delay) override;

    void Trigger(ActionState state) override;
    ActionState GetNextAction() override;
    bool CheckAnimState(ActionState state) const;  ///< its clip plays
    void ActiveAnchor(bool isActive);

    // --- Events of his clips ------------------------------------------------------------------------------

    void OnBackToIdle();
    void StartSwing();
    void ThrowPrepareStone();
    void ThrowDone() override;
    void ActiveArchon() { ActiveAnchor(true); }
    void DoShakeCam(int dir);  ///< 0: his left fist has struck the ground, 1: his right one
    void DoStompFx() { RaiseDust(_effectAppear); }
    void DoLandingFx() { RaiseDust(_effectJump); }

protected:
    void InitStateMachine() override;
    void GetActionPhase() override { ChooseScript(*_actions, {}); }
    void OnStateChange() override;
    void OnSpeed() override;
    void OnProtectorChangeState(StateMachine& armour) override;
    void OnBreakWeakPoint() override;
    void OnDeadHandler() override;
    void PlayDeath() override;
    void LandBlow(bool isFull) override;
    void SetDefaultMat() override;
    void SetWarningMat(bool /*dangerActive*/) override {}
    void WearMaterial(const Handle<Material>& material) override;

private:
    void StateIdle(Phase phase);
    void StateAppear(Phase phase);
    void StateTurn(Phase phase);
    void StateJumpToPlayer(Phase phase);
    void StateJumpBack(Phase phase);
    void StateJumpPoint(Phase phase);
    void StateArming(Phase phase);
    void StateAttack(Phase phase);
    void StateThrowBarrel(Phase phase);
    void StateHurt(Phase phase);
    void StateDead(Phase phase);

    void FindAppearPoint();
    bool CheckAndTriggerTurnIfNeed(const Vector3& point);
    void Leap(const Vector3& target, float height, const Curve& curve, float duration, float delay,
              std::function<void()> onLanding);
    void Land();
    void SetupStone();
    void DoBigShakeCam();
    void RaiseDust(const Handle<SceneObject>& effect, const Handle<SceneObject>& fist = nullptr);

    Handle<SceneObject> _appearPosition;
    List<Handle<SceneObject>> _jumpPoints;  ///< all that is below it
    int _jumpIndex = 0;
    bool _getJumpPoint = false;  ///< the next one is chosen, and waits for his turn
    Tween _jumpTween;
    List<Tween> _pauseTween;   ///< halted while he is slowed
    bool _needtoTurn = false;  ///< this attack has given way to a turn
    Vector3 _targetLookPoint;
    float _timer = 0;                             ///< seconds that he has turned
    ActionState _lastAttack = ActionState::None;  ///< whose row says what his blow does
    bool _anchorIsActive = false;                 ///< he has it in this fight
    Handle<OBThrowByRovivu> _bigStone;            ///< the template of this fight
};

}  // namespace QProject
