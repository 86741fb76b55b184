#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace engine {
class ScrollView;
}

namespace QProject {

/// Makes a list that scrolls sideways endless: near one end, the item at the other end changes sides.
class ScrollRectLoop : public Component, public DragHandler {
public:
    // Set in the template.
    int MaxItemLoop = 6;  ///< with fewer active items it is an ordinary list
    Handle<ScrollView> _scrollRect;
    Handle<SceneObject> _scrollViewContentRoot;  ///< its children are the items

    void drag(const PointerEvent& event) override;
};

}  // namespace QProject
