#pragma once

#include <functional>
#include <ostream>
#include <string>
#include <vector>

#include "core/Game.h"
#include "meta/older/OlderController.h"
#include "ui/older/GuiManager.h"

namespace QProject {

/// One of the older screens, which nothing in the game opens any more, with believable data. The gallery
/// shows it, and the test `EveryScreen` tries it.
struct OlderScreen {
    std::string name;
    std::function<Handle<SceneObject>()> open;  ///< from the world map; answers its object
    std::function<void()> close;                ///< takes it away, in whatever state it is
    /// A button or the back key closes it. Off for what stands on another screen.
    bool hasWayOut = true;

    friend void PrintTo(const OlderScreen& screen, std::ostream* out) { *out << screen.name; }
};
using OlderScreenList = std::vector<OlderScreen>;

/// All of them. Each theme has a file here, and a line in OlderScreens.cpp.
OlderScreenList olderScreens();

/// What stands on other screens. Only the gallery shows these.
OlderScreenList olderWidgets();

OlderScreenList olderEquipmentScreens();
OlderScreenList olderEventScreens();
OlderScreenList olderEventWidgets();
OlderScreenList olderOfferScreens();
OlderScreenList olderModeScreens();
OlderScreenList olderShopScreens();
OlderScreenList olderShopWidgets();
OlderScreenList olderSpinScreens();
OlderScreenList olderSpinWidgets();

/// A screen that has a controller. The parameters are asked for when it opens, and may prepare its data.
template <class Controller>
OlderScreen olderScreen(
    std::string name, std::function<Parameters()> parameters = [] { return With(); }) {
    const auto open = [parameters = std::move(parameters)] {
        const Handle<Controller> controller = OlderController<Controller>();
        GuiManager::Show(controller, parameters());
        return controller->guiObject;
    };
    return {std::move(name), open, [] { OlderController<Controller>()->DestroyThisUI(); }};
}

}  // namespace QProject
