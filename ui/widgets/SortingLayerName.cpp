/*
 * Swaps the layer name of the renderer beside it and remembers the earlier one for the way back.
 */
#include "ui/widgets/SortingLayerName.h"

#include <utility>

#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void SortingLayerName::Init() {
    // A second call must not save the new layer as the earlier one.
    if (!lastSort) lastSort = std::exchange(object().component<Renderer>()->sortingLayer, name);
}

void SortingLayerName::SetLastSort() {
    if (lastSort) object().component<Renderer>()->sortingLayer = *lastSort;
}

DESCRIBE(SortingLayerName, Component) {
    FIELDS(name);
    OPERATIONS(Init, SetLastSort);
}

}  // namespace QProject
