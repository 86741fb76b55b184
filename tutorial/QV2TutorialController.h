#pragma once

#include <string_view>

#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The tutorial that goes step by step.
class QV2TutorialController {
public:
    static bool& IsRunning() { return engine::sessionState<Times>().isRunning; }
    // Real times, for the statistics.
    static double& TimeStartGame() { return engine::sessionState<Times>().startGame; }
    static double& TimeStartLoading() { return engine::sessionState<Times>().startLoading; }

    static void SetTrigger(std::string_view /*trigger*/, int /*id*/, bool /*flag*/) {
        UNBUILT("QV2TutorialController.SetTrigger");
    }

private:
    struct Times {
        bool isRunning = false;
        double startGame = 0;
        double startLoading = 0;
    };
};

}  // namespace QProject
