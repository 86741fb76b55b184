#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Grid;
class Image;
}  // namespace engine

namespace QProject {

class ItemDisplay;

/// Shows what is in a reward box: a grid of icons.
class BoxItemToolTip : public Component {
public:
    Handle<ItemDisplay> _itemTemplate;  ///< switched off; all icons are copies of it
    Handle<engine::Image> _imgBG;
    Handle<engine::Grid> _layoutGroup;

    /// Upwards or downwards. 0 columns: as many as last time.
    void ShowItems(const List<RaidPassReward>& items, bool isUp, int fixedColumn);

    void enabled() override;

private:
    void FitBackground(int items, int columns);

    List<Handle<ItemDisplay>> _items;
};

}  // namespace QProject
