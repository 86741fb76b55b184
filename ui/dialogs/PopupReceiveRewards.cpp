/*
 * Keeps a separate list of cells for each kind of reward, so a switched-off cell is given again
 * only for its own kind.
 */
#include "ui/dialogs/PopupReceiveRewards.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"

namespace QProject {

Handle<SceneObject> PopupReceiveRewards::Cell(List<Handle<SceneObject>>& cells,
                                              const Handle<SceneObject>& original) {
    for (const Handle<SceneObject>& cell : cells) {
        // The cell is returned still switched off; until the caller switches it on, the next call
        // finds it again.
        if (cell && !cell->isActive()) return cell;
    }
    const Handle<SceneObject> cell =
        original ? world().copy(original, grid_rewards) : world().create("Empty", grid_rewards);
    cell->getOrAdd<Box>();  // the grid gives no place to an object without one
    return cells.add(cell);
}

DESCRIBE(PopupReceiveRewards, Component) {
    FIELDS(reward_item_template, reward_big_template, grid_rewards);
}

}  // namespace QProject
