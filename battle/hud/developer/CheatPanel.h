#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// The developer's buttons in a battle, among them switches that show whether they are on.
class CheatPanel : public Component {
public:
    Handle<Label> _txtAuto, _txtCheatSkill, _txtCheatSkillDelay, _txtCheatDamage;  ///< authored

    void Press(const std::string& button);  ///< the switch of that name
    void Do(const std::string& button);     ///< something to the battle

    void enabled() override;
};

}  // namespace QProject
