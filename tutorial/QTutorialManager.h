#pragma once

#include <string>

#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The tutorials of a new player.
class QTutorialManager {
public:
    enum class TutorialType : std::int32_t { FirstGameAll = 0, FirstGameOld = 1, FirstGameNew = 2 };

    static bool& isTutorialPlay() { return Running().first; }  ///< the first battle
    static bool& isActiveTutorial2() { return Running().second; }
    static bool& isActiveTutorial3() { return Running().third; }
    static bool& isSlowMotion() { return Running().isSlow; }  ///< zombies nearly stand while it explains
    /// The step of the tutorial that teaches to fire.
    static int FIRE_STEP() { return GetTutorialType() == TutorialType::FirstGameNew ? 4 : 5; }
    /// The player's data came from the cloud during the tutorial.
    static bool& callLoadGameFromTutorial() { return Running().loadsGame; }
    static TutorialType GetTutorialType() {
        UNBUILT("QTutorialManager.GetTutorialType");
        return TutorialType::FirstGameAll;
    }

private:
    struct Flags {
        bool first = false;
        bool second = false;
        bool third = false;
        bool isSlow = false;
        bool loadsGame = false;
    };
    static Flags& Running() { return engine::sessionState<Flags>(); }
};

}  // namespace QProject
