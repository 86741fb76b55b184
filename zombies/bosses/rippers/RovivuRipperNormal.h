#pragma once

#include <array>

#include "zombies/bosses/rippers/RovivuRipperMinion.h"

namespace QProject {

/// A head that turns to the player by itself. Its face looks along its up axis.
struct HeadControl {
    static constexpr float HeadRotConstraint = 70;  ///< degrees to each side

    Handle<SceneObject> tf;            ///< authored
    std::optional<Quaternion> curRot;  ///< the last that it was given

    void Update(const Vector3& aim, const Vector3& bodyForward);
};

/// A ripper with two heads. Near the player it paces from side to side, its lasers always charged.
class RovivuRipperNormal : public RovivuRipperMinion {
public:
    static constexpr NameId WanderTypeParam = "WanderType";

    List<HeadControl> headControls;  ///< authored

    std::optional<std::array<Vector3, 2>> wanderPoints;  ///< none until it first wanders
    int pointIdx = 0;                                    ///< the one that it walks to

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::RipperNormal; }
    void TriggerAnimator(RovivuState state) override;
    void ChooseDestination() override;

    // Events of its clips.
    void TriggerWanderState() { Trigger(kWander); }
    void LookAtPlayer();

protected:
    float LaserDelayTime() const override { return wanderPoints ? 0.01f : 2; }
    bool CanBehit() const override { return !wanderPoints; }

    void BuildUpdateInit() override;
    void InitStateMachine() override;
    bool OnOtherIdleState() override;
    void OnOtherMoveState() override;
    void StateBeHit(Phase phase) override;
    void StateAttack(Phase phase) override;
    void StateDead(Phase phase) override;

private:
    void StateWander(Phase phase);
    void MakeWanderPoints();
    void HeadForWanderPoint();
    void Pace();
    RovivuState WalkingState() const { return wanderPoints ? kWander : RovivuState::Move; }

    List<Handle<SceneObject>> wanderChargeFxs;  ///< the first child of each eye
};

}  // namespace QProject
