#pragma once

#include "battle/hud/feedback/ePopup.h"
#include "skills/frame/SkillName.h"
#include "skills/frame/SkillObject.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class SkillManager;
struct RovivuBehitEvent;

/// A skill that the `SkillManager` starts. Its template, "Skills/<name of its damage type>", never runs: it
/// is asked for a copy.
class BaseSkill : public SkillObject {
public:
    Handle<ParticleSystem> nameParticlePrefab;  ///< authored: what flashes behind its name

    virtual QProject::DamageType DamageType() const = 0;
    virtual ePopup PopupType() const;  ///< the one that is named like its damage type, or none
    /// On the template. None when the skill can't start.
    virtual Handle<BaseSkill> CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) = 0;
    /// On a copy, for the skills that the manager places itself.
    virtual void InitByManager(SkillManager&, const Handle<PlayerController>& owner, double dmg) {
        Init(owner, dmg);
    }

    virtual bool OnPlayerDead() { return false; }         ///< true: it has saved the player
    virtual int GetOtherValueCount() const { return 0; }  ///< of the skin's numbers, after the usual three
    /// Puts the chance and its own numbers into a skin's text.
    virtual std::string GetSkillDescription(const std::string& text, float skillpercent);

protected:
    void Init(const Handle<PlayerController>& owner, double dmg);  ///< `Begin`, and its name on the screen
    void Init(const Handle<PlayerController>& owner) { Init(owner, damage); }
    /// Answers none, and lets the next hit roll again.
    Handle<BaseSkill> Refuse(SkillManager& skillManager) const;
    Handle<BaseSkill> SpawnCopyFor(const Handle<PlayerController>& owner, const Vector3& place) const;
    template <class Skill>
    Handle<Skill> SpawnCopy(const Handle<PlayerController>& owner, const Vector3& place) const {
        return SpawnCopyFor(owner, place).as<Skill>();
    }
};

}  // namespace QProject
