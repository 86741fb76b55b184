#pragma once

#include "zombies/kinds/giants/ArmouredWalker.h"

namespace QProject {

class JumpPos;

/// A giant who leaps between fixed places and throws containers; his anchor when his armour was broken. Below
/// half of his hit points he comes near and fights hand to hand.
///
/// Each action's clip ends with `EndAnimCallback`, which leads through `Idle` to `nextAction`.
class RovivuSailor : public ArmouredWalker {
public:
    enum class SailorJumpType : std::int32_t { JumpOnContainerForThrow = 0, JumpToPlayer = 1, JumpBack = 2 };

    Handle<SceneObject> container, anchor;  ///< authored, in his hands
    Handle<OBThrowByRovivu> obThrow, obAnchor;

    List<Handle<JumpPos>> jumppos;
    Handle<JumpPos> curpos, nextpos;
    SailorJumpType jumpType = SailorJumpType::JumpOnContainerForThrow;
    RovivuState nextAction = RovivuState::None;
    bool rageMode = false;
    int meleattacktype = 0;
    int rageAttackCount = 0;  ///< blows since he last leapt back

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Sailor; }
    float AGENT_HEIGHT() const override { return 6.5f; }
    float AGENT_RADIUS() const override { return 2.5f; }
    int AGENT_PRIORITY() const override { return 50; }
    float GetRadius() const override { return 3.5f; }
    float FireScale() const override { return 3.5f; }
    float _delayShowBoss() const override { return 1; }

    void created() override;
    void frame() override;
    void destroyed() override;
    void UpdateInit() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void DoDespawn() override;
    void Trigger(RovivuState state);

    // What his clips call.
    void EndAnimCallback();
    void AttackDone() override;
    void OnPickContainerDone();
    void OnThrowContainer();
    void OnThrowAnchor();
    void OnAnchorReachPlayer();

    void LongRangeAttack();
    void MeleAttack();
    void JumpNextPos();
    bool RandomNextJumpPos();  ///< false when his way of leaping leads nowhere
    void OnWeaponCancel() override;

    bool isImmune() const override;
    void BeHitSkill(const SkillDamage& hit) override;
    bool CanPushBack() override { return false; }
    bool CanPushBackV2() override { return false; }
    void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) override;
    void UnfreezeRovivu(const std::string& reason) override { ThawFromSlowing(reason); }
    void SetupStunAnchor(const Handle<SceneObject>& fx) override;

private:
    void BeginLife() override;
    void InitStateMachine() override;
    void OnDied() override { Trigger(RovivuState::Dead); }
    void OnHurt(RovivuPart part, double damage) override;
    void OnSpeed() override;
    void OnProtectorStateChanged(StateMachine& armour);

    void StateAppear(Phase phase);
    void StateIdle(Phase phase);
    void StateJump(Phase phase);
    void StateBeHit(Phase phase);
    void StateAttack(Phase phase);
    void StateHowl(Phase phase);
    void StateDead(Phase phase);

    void PickUpContainer();
    void LeapOn();
    void Leap(float delta);
    bool FightsHandToHand() const;
    void Arm(OBThrowByRovivu& weapon);
    void PutContainerBack();
    Routine ClearContainerAway();
    void PlaceJumpPoints();
    Routine EffGold(float delay);

    Handle<SceneObject> containerRoot;
    Vector3 containerPos, containerScale;
    RoutineHandle clearing;
    Handle<SceneObject> jumpPoints;
    float jumptime = 0, timeHurt = 0;  ///< seconds in these states
    bool jump_landing = false;         ///< he has landed
};

}  // namespace QProject
