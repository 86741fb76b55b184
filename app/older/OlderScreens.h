#pragma once

#include <functional>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

#include "core/Game.h"
#include "meta/older/OlderController.h"
#include "ui/dialogs/GuiManager.h"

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

// --- Ways to open one -------------------------------------------------------------------------------------

/// One that has a controller. The parameters are asked for when it opens, and may prepare its data.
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

/// One that has a shell. `fill` runs once it is shown, on what players don't have.
OlderScreen olderShell(
    std::string name, std::string_view shell, std::function<Parameters()> parameters = [] { return With(); },
    std::function<void(SceneObject&)> fill = {});

/// A copy of a template of the older screens: "Shop/Bank".
Handle<SceneObject> putOlder(const std::string& prefab, const Handle<SceneObject>& parent = nullptr);

/// One without either: its template is put into the scene, told what to show, and switched on.
OlderScreen olderObject(std::string name, std::string prefab, std::function<void(SceneObject&)> show,
                        std::function<void(SceneObject&)> hide);

template <class Panel>
OlderScreen olderPanel(std::string name, std::string prefab, std::function<void(Panel&)> show,
                       std::function<void(Panel&)> hide = {}) {
    const auto onPanel = [](std::function<void(Panel&)> act) {
        return [act = std::move(act)](SceneObject& made) {
            if (act) act(*made.componentBelow<Panel>(Include::Inactive));
        };
    };
    return olderObject(std::move(name), std::move(prefab), onPanel(std::move(show)),
                       onPanel(std::move(hide)));
}

/// What stands on other screens. `fill` puts it on an empty sheet.
OlderScreen olderWidget(std::string name, std::function<void(const Handle<SceneObject>& sheet)> fill);

/// The same screen, with data that it gets once it is open.
template <class Part>
OlderScreen filled(OlderScreen screen, void (*fill)(Part&)) {
    screen.open = [open = std::move(screen.open), fill] {
        const Handle<SceneObject> object = open();
        fill(*object->componentBelow<Part>(Include::Inactive));
        return object;
    };
    return screen;
}

}  // namespace QProject
