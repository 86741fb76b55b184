#pragma once

#include "engine/navigation/AgentTypes.h"
#include "engine/object/Component.h"

namespace engine {

/// A way between two points of the walkable mesh that has no ground of its own, open while the component is
/// switched on. Its ends count as they are at that moment; they must lie in the same tile or in tiles side by
/// side, which is always so up to 9 units apart. One that leads to another mesh of its agent type, from the
/// floor to a wall, may be of any length.
class NavLink : public Component {
public:
    Handle<SceneObject> start;
    Handle<SceneObject> end;
    int agentType = 0;
    int area = kAreaWalkable;
    bool isTwoWay = true;

    void enabled() override;
    void disabled() override;
};

}  // namespace engine
