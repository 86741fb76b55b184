#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// Buttons that a step can wait for.
enum class TutorialNodeType : std::int32_t {
    TabGun2 = 3,
    Upgrade = 4,
    BuyGun = 5,
    Back = 7,
    StartBattle = 8
};

/// States of the screens that a step can wait for.
enum class TutorialTriggerType : std::int32_t {
    WorldMap,
    GunShop,
    UpgradeDone,
    ClickBuyGun,
    BattleInfo,
    SelectSkin,
    PopupReceiveWeapon,
    Count
};

/// The tutorial that goes step by step.
class QV2TutorialController {
public:
    static bool& IsRunning() { return engine::sessionState<Times>().isRunning; }
    /// What the present step waits for; none without one.
    static std::optional<TutorialNodeType>& currentNode() { return engine::sessionState<Times>().node; }
    static bool& StopsCamera() { return engine::sessionState<Times>().stopsCamera; }  ///< the view is held
    // Real times, for the statistics.
    static double& TimeStartGame() { return engine::sessionState<Times>().startGame; }
    static double& TimeStartLoading() { return engine::sessionState<Times>().startLoading; }

    static void StartTutorial() { UNBUILT("QV2TutorialController.StartTutorial"); }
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
        std::optional<TutorialNodeType> node;
        double startGame = 0;
        double startLoading = 0;
    };
};

}  // namespace QProject
