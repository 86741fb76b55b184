#pragma once

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The pause of a battle.
class PauseGameUI {
public:
    /// The pause screen has been shown, or hidden.
    static engine::Event<bool>& OnShowUI() { return engine::sessionState<Shown>().told; }
    static void PauseGameSystem() { UNBUILT("PauseGameUI.PauseGameSystem"); }
    static void ResumeGameSystem() { UNBUILT("PauseGameUI.ResumeGameSystem"); }  ///< the battle goes on

private:
    struct Shown {
        engine::Event<bool> told;
    };
};

}  // namespace QProject
