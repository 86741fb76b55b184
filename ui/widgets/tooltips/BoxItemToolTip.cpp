/*
 * Lays out a box's rewards as a grid of icons that opens upwards or downwards from its origin,
 * with a background sized by the number of items. Icons are copied from the template as needed and
 * reused; surplus ones are switched off.
 */
#include "ui/widgets/tooltips/BoxItemToolTip.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

void BoxItemToolTip::enabled() {
    ShowSprite(_imgBG, GUIManager::GetSpriteCrunched("bg_tooltip"));
}

void BoxItemToolTip::ShowItems(const List<RaidPassReward>& items, bool isUp, int fixedColumn) {
    constexpr float kRim = 16;  // of the background around the grid
    // The pivot lies on the edge that stays put: the bottom (0) when it opens upwards, the top (1)
    // when downwards.
    const Vector2 pivot = {0.5f, isUp ? 0.0f : 1.0f};
    _layoutGroup->setStartCorner(Anchor::TopLeft);
    if (fixedColumn > 0) _layoutGroup->setColumns(fixedColumn);
    _layoutGroup->object().box()->setPivot(pivot);
    _layoutGroup->object().setLocalPosition(Vector3());
    _imgBG->box().setPivot(pivot);
    _imgBG->object().setLocalPosition({0, isUp ? -kRim : kRim, 0});
    // Comes after `setColumns`, so that a new column number counts; with a `fixedColumn` of 0 the
    // grid's present one does.
    FitBackground(items.size(), _layoutGroup->columns());

    for (int i = 0; i < items.size(); ++i) {
        if (i == _items.size()) {
            SceneObject& original = _itemTemplate->object();
            _items.add(world().copy(original, original.parent())->component<ItemDisplay>());
        }
        _items[i]->object().setActive(true);
        _items[i]->SetItem(items[i].reward, items[i].value, items[i].itemid);
    }
    for (int i = items.size(); i < _items.size(); ++i) _items[i]->object().setActive(false);
}

void BoxItemToolTip::FitBackground(int items, int columns) {
    constexpr int kCell = 132;
    constexpr int kRims = 20;
    const int inRow = columns > 0 ? std::min(items, columns) : items;
    // Rounds up: 7 items in 3 columns make (7 + 2) / 3 = 3 rows, so 416 by 416. With no items
    // `inRow` is 0, and one row is taken without dividing.
    const int rows = inRow > 0 ? (items + inRow - 1) / inRow : 1;
    _imgBG->box().setSize({float(inRow * kCell + kRims), float(rows * kCell + kRims)});
}

DESCRIBE(BoxItemToolTip, Component) {
    FIELDS(_itemTemplate, _imgBG, _layoutGroup);
}

}  // namespace QProject
