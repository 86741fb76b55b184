#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct BattleConfig;

/// Below a mission on the map: its name and what a win pays.
class MissionSign : public Component {
public:
    // Set in the template.
    Handle<Label> nameText, cashText, goldText;
    Handle<SceneObject> goldPart;  ///< few missions pay gold
    Handle<SceneObject> newMark;   ///< the player has not tried it yet

    void Show(const BattleConfig& battle, bool isNew);
};

}  // namespace QProject
