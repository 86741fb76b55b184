#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// Shows developers which of their switches are on.
class CheatPanel : public Component {
public:
    Handle<Label> _txtAuto, _txtCheatSkill, _txtCheatSkillDelay, _txtCheatDamage;  ///< authored

    void enabled() override;
};

}  // namespace QProject
