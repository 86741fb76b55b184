#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class ItemDisplay;

/// Rewards side by side, in as many cells as it takes.
class RewardRow : public Component {
public:
    List<Handle<ItemDisplay>> cells;  ///< the first is authored; copies of it follow

    void Show(const List<RaidPassReward>& rewards);
};

}  // namespace QProject
