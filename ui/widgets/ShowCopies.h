#pragma once

#include "core/Game.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"

namespace QProject {

/// For widgets of which a template has only the first: shows so many of them and hides the others. Those that
/// are missing are copied from the first, beside it.
template <class Widget>
void ShowCopies(List<Handle<Widget>>& widgets, int count) {
    SceneObject& first = widgets.first()->object();
    while (widgets.size() < count)
        widgets.add(world().copy(first, first.parent())->template component<Widget>());
    for (int i = 0; i < widgets.size(); ++i) widgets[i]->object().setActive(i < count);
}

}  // namespace QProject
