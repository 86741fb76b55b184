#pragma once

#include "engine/object/Component.h"
#include "ui/framework/UIEvent.h"

namespace Wrenkit::UI {

class View;

/// Base of the framework's widgets: each knows the screen that it is part of.
class ViewPresenter : public engine::Component, public IEventSender {
public:
    engine::Handle<View> parentView;  ///< the nearest one above, set by that screen
    engine::Handle<View> GetParentView() const { return parentView; }
};

}  // namespace Wrenkit::UI
