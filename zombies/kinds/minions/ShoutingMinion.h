#pragma once

#include "zombies/kinds/minions/RovivuWalkMinion.h"

namespace QProject {

/// Base of the minions that shout once in a life: all zombies that come near meanwhile get a buff and an
/// aura. One who is killed while it shouts dies when it has ended.
class ShoutingMinion : public RovivuWalkMinion {
public:
    static constexpr float shoutBuffDelay = 2;  ///< seconds until the shout takes hold

    Handle<SceneObject> shoutFxTF;  ///< authored: where the wave starts
    Handle<SceneObject> fxPrefab;   ///< authored: the aura

    bool hasShout = false, isShouting = false;
    bool isStandShout = false;  ///< it straightens up again
    bool canRagdoll = false;
    float shoutCounter = 0;  ///< seconds left

    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.5f; }
    int AGENT_PRIORITY() const override { return 25; }

    AnimAttackType GetAttackType() override;
    bool CanRagdoll() const override { return RovivuWalkMinion::CanRagdoll() && canRagdoll; }
    void CheckDead() override;
    void TriggerAnimator(RovivuState state) override;
    void Shout(const Handle<RovivuBase>& zombie);

protected:
    struct ShoutRule {
        float shoutTime;  ///< seconds
        BuffType buff;
        float rate;
    };
    virtual ShoutRule Rule() const = 0;
    virtual Routine SoundAndEffect() = 0;

    void BuildUpdateInit() override;
    void InitStateMachine() override;
    const List<Handle<RovivuBase>>& WhoHearsIt();  ///< now; itself too
    void BeginShout();
    virtual void StateShout(Phase phase);

    Handle<SceneObject> shoutFxObj;  ///< the wave

private:
    void GoOnShouting();

    List<Handle<RovivuBase>> markedRovivus;    ///< that have been near
    List<Handle<RovivuBase>> affectedRovivus;  ///< and were shouted at
    List<Handle<RovivuBase>> cachedRovivus;
};

}  // namespace QProject
