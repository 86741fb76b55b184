#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

// Popups that show their templates and nothing else.

/// What a box of modules or techs can hold.
class PopupGachInfo : public View {
public:
    // Set in the template.
    Handle<Label> _lbBoxName;
    Handle<SceneObject> _itemModuleTemplate, _itemTechTemplate, _rootItems;
};

class PopupBuyMore : public View {};

}  // namespace QProject
