#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// Buttons that a step can wait for.
enum class TutorialNodeType : std::int32_t { Back = 7 };

/// The tutorial that goes step by step.
class QV2TutorialController {
public:
    static bool& IsRunning() { return engine::sessionState<Times>().isRunning; }
    static bool& StopsCamera() { return engine::sessionState<Times>().stopsCamera; }  ///< the view is held
    // Real times, for the statistics.
    static double& TimeStartGame() { return engine::sessionState<Times>().startGame; }
    static double& TimeStartLoading() { return engine::sessionState<Times>().startLoading; }

    static void SetTrigger(std::string_view /*trigger*/, int /*id*/, bool /*flag*/) {
        UNBUILT("QV2TutorialController.SetTrigger");
    }
    /// The player has pressed that button.
    static void TutorialNodeTypeClick(TutorialNodeType /*type*/) {
        UNBUILT("QV2TutorialController.TutorialNodeTypeClick");
    }

private:
    struct Times {
        bool isRunning = false;
        bool stopsCamera = false;
        double startGame = 0;
        double startLoading = 0;
    };
};

}  // namespace QProject
