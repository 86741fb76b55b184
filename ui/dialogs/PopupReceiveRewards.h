#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A grid of rewards. Its cells are used again once they have been switched off.
class PopupReceiveRewards : public Component {
public:
    // Set in the template.
    Handle<SceneObject> reward_item_template, reward_big_template;
    Handle<SceneObject> grid_rewards;

    // A free cell of the grid, or a new one.
    Handle<SceneObject> GetNormalRewardItem() { return Cell(list_reward_normal_items, reward_item_template); }
    Handle<SceneObject> GetSkinRewardItem() { return Cell(list_reward_skin_items, reward_big_template); }
    Handle<SceneObject> GetEmptyItem() { return Cell(list_reward_empty_items, nullptr); }  ///< leaves a gap

private:
    Handle<SceneObject> Cell(List<Handle<SceneObject>>& cells, const Handle<SceneObject>& original);

    List<Handle<SceneObject>> list_reward_normal_items, list_reward_skin_items, list_reward_empty_items;
};

}  // namespace QProject
