#pragma once

#include "zombies/walker/StateWalker.h"

namespace QProject {

/// Calm until it is hurt or hears another singer: then it howls and runs, and all other zombies hurry.
/// Its animator is told the number of its state.
class RovivuSinger : public StateWalker {
public:
    bool isAngry = false;
    bool isRun = false;  ///< it has howled

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Singer; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.4f; }
    int AGENT_PRIORITY() const override { return 50; }

    void frame() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void Trigger(RovivuState state);
    void EndAnimCallback();  ///< at the end of each clip that doesn't go round
    void Angry() override;

    void Idle() override { Trigger(RovivuState::Idle); }
    void Attack(const Handle<SceneObject>& obstacleObject, RovivuModel model) override;
    void AttackDone() override;
    void ObstacleDown() override;
    void ChooseDestination() override { HeadForDestination(); }
    void ChangeDestination() override { HeadForDestination(); }
    void Teleport(const Vector3& pos) override;

private:
    void BeginLife() override;
    void InitStateMachine() override;
    void OnDied() override { Trigger(RovivuState::Dead); }
    void OnHurt(RovivuPart part, double damage) override;

    void StateAppear(Phase phase);
    void StateIdle(Phase phase);
    void StateStand(Phase phase);
    void StateMove(Phase phase);
    void StateBeHit(Phase) {}
    void StateAttack(Phase phase);
    void StateHowl(Phase phase);
    void StateDead(Phase phase);

    bool IsWithinReach();
    bool IsAtPlaceOfScript() const;
    void HaltIn(RovivuState state);
};

}  // namespace QProject
