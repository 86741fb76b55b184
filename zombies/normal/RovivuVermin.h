#pragma once

#include "zombies/normal/RovivuSpecialNew.h"

namespace QProject {

/// Base of the smallest special kinds, which leave no body that falls.
class RovivuVermin : public RovivuSpecialNew {
public:
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    using RovivuSpecialNew::Dead;
};

/// A parasite without a host.
class RovivuParasiteNew : public RovivuVermin {
public:
    std::string animatorPath() const override { return AnimatorPathOf("Parasite"); }
};

class RovivuScarab : public RovivuVermin {
public:
    std::string animatorPath() const override { return AnimatorPathOf("Scarab"); }
};

}  // namespace QProject
