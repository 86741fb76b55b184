/*
 * Item widths are compared with the stored ones late in each frame, and the row is laid out again
 * only if one differs. A missing item is stored as width 0 and takes no space.
 */
#include "ui/widgets/layout/AlignMultiItems.h"

#include <cmath>
#include <utility>

#include "engine/object/Describe.h"

namespace QProject {

bool AlignMultiItems::NoteWidths() {
    bool hasChanged = false;
    widths.resize(std::size_t(items.size()));
    for (int i = 0; i < items.size(); ++i) {
        const int width = items[i] ? int(std::lround(items[i]->width())) : 0;
        hasChanged |= std::exchange(widths[std::size_t(i)], width) != width;
    }
    return hasChanged;
}

void AlignMultiItems::late() {
    if (NoteWidths()) OnChangeSize();
}

void AlignMultiItems::OnChangeSize() {
    // Refreshing first brings the list to the size of `items`, which the loops below index by,
    // also when called from outside.
    NoteWidths();
    int length = -space;
    for (int i = 0; i < items.size(); ++i) {
        if (items[i]) length += widths[std::size_t(i)] + space;
    }
    // Widths 100 and 60 with space 10 give length 170, so left starts at -85. The items go to x =
    // -35 and x = 55, and the row ends at 85.
    int left = -length / 2;
    for (int i = 0; i < items.size(); ++i) {
        if (!items[i]) continue;
        const int half = widths[std::size_t(i)] / 2;
        Vector3 place = items[i]->object().localPosition();
        place.x = float(left + half);
        items[i]->object().setLocalPosition(place);
        left += 2 * half + space;
    }
}

DESCRIBE(AlignMultiItems, Component) {
    FIELDS(items, space);
    OPERATIONS(OnChangeSize);
}

}  // namespace QProject
