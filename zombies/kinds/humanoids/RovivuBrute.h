#pragma once

#include "zombies/normal/RovivuSpecialNew.h"

namespace QProject {

/// So heavy that it flinches only a few times in its life.
class RovivuBrute : public RovivuSpecialNew {
public:
    List<double> beHitMarkBaseOnHPRate;  ///< authored; below each of these shares of its hit points, once

    std::string animatorPath() const override { return AnimatorPathOf("Brute"); }

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    void SetAgentPriority(int val) override;
    void SetAgentSpeed() override;
    void CheckStateManagerBehit(const List<RovivuPart>& beHitPart) override;
    void ForcedLostBody() override { HidePart(LastPart(RovivuPart::BodyUpper)); }
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    using RovivuSpecialNew::Dead;

private:
    List<double> beHitMarkAvailable;  ///< those that this life hasn't used
};

}  // namespace QProject
