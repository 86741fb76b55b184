#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Base of the second generation's kinds that are no humans: they bring their own animator, and keep their
/// agents and their collider as authored.
class RovivuSpecialNew : public RovivuNormalNew {
public:
    float attackRange = 0;         ///< authored; 0: that of humans
    Handle<SceneObject> hpObject;  ///< authored; the anchor of its health bar

    virtual std::string animatorPath() const { return {}; }  ///< a kind answers `AnimatorPathOf` its name
    float TargetRadius() { return GetAttackRange(); }

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool IsTargetReached(bool raycast) override;  ///< also through a wall
    void SetBoxCollierDefault() override {}
    void SetBoxCollierLostLeg() override {}
    void UpdateBoxCollierCenter() override {}
    void RestoreBoxCollierCenter() override {}

protected:
    static std::string AnimatorPathOf(const std::string& kindName);
};

}  // namespace QProject
