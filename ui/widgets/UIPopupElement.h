#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace QProject {

/// An entry of a list that pops up. The list closes as soon as anything but its own entries is selected.
class UIPopupElement : public Component, public SelectHandler {
public:
    Handle<SceneObject> popupList;  ///< open while it is active

    void Init(Handle<SceneObject> list) { popupList = list; }

    void selected() override {}
    void deselected(Handle<SceneObject> next) override;
};

}  // namespace QProject
