#pragma once

#include "zombies/kinds/humanoids/RovivuJumperNew.h"

namespace QProject {

/// A jumper that nothing hurts while it rests between two leaps.
class RovivuJumperEliteNew : public RovivuJumperNew {
public:
    List<Handle<SkinnedRenderer>> shells;    ///< authored; shown while it is immune
    List<Handle<SkinnedRenderer>> treeMesh;  ///< authored; what grows on it, until it is burnt
    bool immune = false;

    void SetImmune(bool val);

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    void Jump(float timeAnimFly) override;
    void JumpEnd() override;
    void BurnCover() override;
    void BeHitSkill(const SkillDamage& hit) override;

private:
    static constexpr const char* kDissolved = "_DissolveThreshold";
};

}  // namespace QProject
