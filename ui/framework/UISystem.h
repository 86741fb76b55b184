#pragma once

#include "engine/object/Handle.h"

namespace Wrenkit::UI {

class EventManager;
class Session;
class Utilities;
class ViewManager;
namespace Action {
class Action;
}

/// One place from which screens reach the services of the framework.
class UISystem {
public:
    static UISystem& Instance();

    Utilities& GetUtilities() const;
    engine::Handle<ViewManager> GetViewManager() const;  ///< none before its first frame
    Session& GetSession() const;
    EventManager& GetEventManager() const;
    UI::Action::Action& GetAction() const;
};

}  // namespace Wrenkit::UI
