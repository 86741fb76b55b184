#pragma once

#include "zombies/kinds/special/StateMachineBoss.h"

namespace QProject {

class RovivuGiantSnakeHead;

/// A boss that stays in its hole. Its heads rise, bite or spit, and hide again; each has a share of its hit
/// points and dies with that.
class RovivuGiantSnake : public StateMachineBoss {
public:
    static constexpr float ATTACK_TIMER = 3;  ///< seconds between two orders to attack

    using Heads = List<Handle<RovivuGiantSnakeHead>>;
    Heads heads;                        ///< all, in the order of the template
    Heads hidingHeads, attackingHeads;  ///< each living one is in one of these

    void InitHeads(bool show);                        ///< `show`: only to be looked at
    void UpdateHeadCollider();                        ///< the aim goes to a head that lives
    List<Handle<SceneObject>> GetAllPoisons() const;  ///< of the heads that are out
    void OnHeadStateChanged(RovivuGiantSnakeHead& head, RovivuState state);

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::GiantSnake; }
    void InitMeshes() override {}
    Handle<SceneObject> ShowDmgTrans() const override;  ///< the head that was hit last, or one that is out
    bool isImmune() const override { return IsIn(RovivuState::Appear); }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;
    bool CheckStuck() override { return false; }  ///< its heads hide under the ground
    /// The throats of heads that attack, then the heads that are out.
    bool CheckAimableParts(List<Handle<FastCollider>>& colliders) override;
    using StateMachineBoss::CheckAimablePart;
    bool CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) override;  ///< one of those
    Handle<RovivuPartDetectOnHit> GetRandomHitPart(List<int>&, float) override;

private:
    void BeginLife() override;
    void AppearState(Phase phase);
    void IdleState(Phase phase);
    void DeadState(Phase phase);
    void popHead();
    void OrderAttack();
    void UpdateHeadHp();
    void OnPartHit(Handle<RovivuPartDetectOnHit> part, double hitDamage);

    float timer = 0;  ///< seconds to the end of its appearance, then to the next order
    Handle<RovivuGiantSnakeHead> lastHeadGotDam;
};

}  // namespace QProject
