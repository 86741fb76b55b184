#pragma once

#include "zombies/kinds/minions/FadingMinion.h"
#include "zombies/kinds/minions/RovivuWalkMinion.h"

namespace QProject {

/// Walks in fits and starts, and bursts into splinters of bone when it dies, unless by a shot into the head.
/// A shout doubles that burst.
class RovivuPatient : public FadingMinion<RovivuWalkMinion> {
public:
    static constexpr float BONE_CORPSE_RADIUS = 3;

    // Authored. The shares are those of the victim's full hit points.
    float baseBoneCorpseDmg = 0.2f, shoutBoneCorpseDmg = 0.4f;
    float baseBoneCorpseDmgBoss = 0.05f, shoutBoneCorpseDmgBoss = 0.1f;
    Handle<SceneObject> baseBoneCorpseFx;

    float speedModifier = 1;    ///< 0 while it halts
    int speedCheckCounter = 0;  ///< halts of its clip that it walks through

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Patient; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.5f; }
    int AGENT_PRIORITY() const override { return 25; }
    AnimAttackType GetAttackType() override { return AnimAttackType::RightHandUp; }
    std::string GetLeftHandPath() const override { return "Bip001 L Hand"; }

    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    bool CanBeShout() const override { return true; }
    void Shouted(BuffType, float) override { SetShoutBuff(true); }
    void OnBeHit(RovivuPart part, const Vector3& hitPos, double damage) override;

    // Its clip calls the first two.
    void StopInternalMovement();
    void ResumeInternalMovement();
    void UpdateNavigationSpeed(float speed) override { SetNavigationMaxSpeed(speedModifier * speed); }
    void WaitOtherRovivus() override;
    bool IsStopable(float deltaTime) override;

    void CheckDead() override;
    bool CanRagdoll() const override { return _instantKill && RovivuWalkMinion::CanRagdoll(); }
    void DoDeadFx();  ///< its clip bursts it
    float corpseDmg() const { return HaveShoutBuff ? shoutBoneCorpseDmg : baseBoneCorpseDmg; }
    float corpseDmgBoss() const { return HaveShoutBuff ? shoutBoneCorpseDmgBoss : baseBoneCorpseDmgBoss; }
    // Whole numbers, of any size.
    double GetBoneCorpseDmg(const Handle<RovivuBase>& zombie) const;
    double GetBoneCorpseDmg(const Handle<PlayerController>& player) const;
};

}  // namespace QProject
