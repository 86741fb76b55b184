/*
 * Base fixture for tests that open event dialogs over the bank game. Open shows a dialog through
 * the manager, lets half a second pass and hands back the dialog, and IsOpen later tells whether
 * it still stands. Put builds a single prefab on a canvas of its own, with no controller involved.
 */
#pragma once

#include "engine/assets/Assets.h"
#include "engine/ui/Canvas.h"
#include "meta/older/OlderController.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

/// The game on its map, with one of the older event screens on top.
class OlderEvents : public BankGame {
protected:
    static std::int64_t Gold() { return User().payMoney; }
    static std::int64_t Cash() { return User().gameMoney; }

    template <class Controller>
    auto Open(const Parameters& parameters = With()) {
        GuiManager::Show(OlderController<Controller>(), parameters);
        Wait(0.5f);
        return OlderController<Controller>()->dialog;
    }
    template <class Controller>
    static bool IsOpen() {
        // A dialog also counts as closed while its object is active but scaled to zero width.
        const auto controller = OlderController<Controller>();
        return controller->guiObject && controller->guiObject->isActive() &&
               controller->guiObject->localScale().x != 0;
    }
    /// A part that stands on other screens.
    template <class Kind>
    static Handle<Kind> Put(const std::string& name) {
        const Handle<SceneObject> sheet = create("Sheet");
        sheet->add<Canvas>()->order = 900;
        return world().copy(load<SceneObject>("Prefab/UI/Older/Events/" + name), sheet)->component<Kind>();
    }
};

}  // namespace QProject
