/*
 * Shows a list of rewards in a row, copying the first cell until there are enough.
 */
#include "meta/passes/RewardRow.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

void RewardRow::Show(const List<RaidPassReward>& rewards) {
    while (cells.size() < rewards.size())
        cells.add(world().copy(cells.first()->object(), object())->component<ItemDisplay>());
    for (int i = 0; i < cells.size(); ++i) {
        // Spare cells are hidden, not removed: two rewards after five leave three cells waiting
        // for a longer list.
        cells[i]->object().setActive(i < rewards.size());
        if (i < rewards.size()) cells[i]->SetItem(rewards[i].reward, rewards[i].value, rewards[i].itemid);
    }
}

DESCRIBE(RewardRow, Component) {
    FIELDS(cells);
}

}  // namespace QProject
