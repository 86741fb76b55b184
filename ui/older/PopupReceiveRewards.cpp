/*
 * Supplies cells for the reward grid, reusing inactive ones before it makes new ones.
 */
#include "ui/older/PopupReceiveRewards.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<SceneObject> PopupReceiveRewards::Cell(List<Handle<SceneObject>>& cells,
                                              const Handle<SceneObject>& original) {
    for (const Handle<SceneObject>& cell : cells) {
        // The cell comes back still inactive; until the caller activates it, the next call returns
        // the same one.
        if (cell && !cell->isActive()) return cell;
    }
    return cells.add(original ? world().copy(original, grid_rewards) : world().create("Empty", grid_rewards));
}

DESCRIBE(PopupReceiveRewards, Component) {
    FIELDS(reward_item_template, reward_big_template, grid_rewards);
}

}  // namespace QProject
