#pragma once

#include <memory>
#include <string>

#include "core/Game.h"
#include "core/definitions/Skill_Type.h"
#include "engine/object/Component.h"

namespace QProject {

class SkillButtonUI;
class SpAb;

/// The button of an ability that the player owns: a burst of fire, a nova of ice, a chain of lightning. It is
/// there once enough missions were won, and counts down until the ability works again.
class AbilityButton : public Component {
public:
    // Authored.
    Skill_Type ability = Skill_Type::Fire;
    std::string feature;       ///< its row in the table of features says from which mission on it is there
    int wait = 45;             ///< seconds, from a hit on
    float strength = 1;        ///< its damage, in seconds of the player's fire power
    Handle<SceneObject> news;  ///< its name, in the first battle with it, until it is used

    void started() override;
    void frame() override;

private:
    int MissionsBefore() const;  ///< to be won
    bool IsAvailable() const;
    std::shared_ptr<SpAb> Find() const;

    Handle<SkillButtonUI> look;
    std::shared_ptr<SpAb> own;  ///< as this button has set it up
    int shown = -1;             ///< seconds on the button
};

}  // namespace QProject
