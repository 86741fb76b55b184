#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

// A battle's screen does without the widgets that its template leaves out.

inline void SetShown(const Handle<SceneObject>& thing, bool isShown) {
    if (thing) thing->setActive(isShown);
}
template <class Widget>
void SetShown(const Handle<Widget>& widget, bool isShown) {
    if (widget) widget->object().setActive(isShown);
}

}  // namespace QProject
