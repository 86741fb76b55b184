#pragma once

#include "engine/object/Component.h"
#include "ui/framework/UIEvent.h"
#include "ui/framework/ViewObject.h"

namespace engine {
class Box;
}

namespace Wrenkit::UI {

class View;

/// Base of the framework's widgets: each knows the screen that it is part of.
class ViewPresenter : public engine::Component, public IEventSender {
public:
    engine::Handle<View> parentView;  ///< the nearest one above, set by that screen
    engine::Handle<View> GetParentView() const { return parentView; }

    engine::List<engine::Handle<engine::SceneObject>> tagObjects;  ///< what it shows to scripts
    engine::List<ViewObject> GetTagObjects() const;

    /// A widget whose place and size this one takes in every frame; may be none.
    engine::Handle<engine::Box> originalTransform;

    void frame() override;

protected:
    engine::Handle<View> RootView() const;  ///< the outermost screen around it; none when it is part of none
};

}  // namespace Wrenkit::UI
