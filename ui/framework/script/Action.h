#pragma once

#include <string_view>

#include "engine/base/List.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace Wrenkit::UI {
class View;
}

namespace Wrenkit::UI::Action {

/// Runs the small scripts with which authored data drives the screens.
class Action {
public:
    static Action& GetInstance() { return engine::sessionState<Action>(); }

    void RunAction(View& /*view*/, std::string_view /*name*/, const engine::List<std::string>& /*codes*/) {
        UNBUILT("Action.RunAction");
    }
    void UpdateAction() {}  ///< no script has been started
    bool IsRun() const { return false; }
    bool IsBlockEvent() const { return true; }  ///< whether the screens stand still while a script runs
};

}  // namespace Wrenkit::UI::Action
