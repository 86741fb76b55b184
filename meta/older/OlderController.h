#pragma once

#include <utility>

#include "engine/object/World.h"
#include "ui/dialogs/GuiController.h"

namespace QProject {

/// The controller of an older screen: `GuiManager::Show(OlderController<SaleUIController>(), With(10,
/// true))`. No scene holds these controllers. Each is made when it is first asked for, and stays for the run.
template <class Controller>
Handle<Controller> OlderController() {
    if (const auto made = world().first<Controller>()) return made;
    const Handle<SceneObject> holder = world().create("OlderController");
    world().keepAcrossScenes(*holder);
    return holder->template add<Controller>();
}

/// Passes on to its dialog what GuiManager asks for. The dialog has `ShowMe` and `HideMe`, or `Show` and
/// `Hide`.
template <class Dialog>
class OlderDialogController : public GuiController {
public:
    Handle<Dialog> dialog;  ///< none before it was first shown

    explicit OlderDialogController(std::string prefab) { PrefabName = std::move(prefab); }

    Handle<SceneObject> Init() override {
        if (!GuiController::Init()) return nullptr;
        dialog = guiObject->template component<Dialog>();
        if constexpr (requires { dialog->Init(); }) dialog->Init();
        return guiObject;
    }
    void Show(const Parameters& parameters) override {
        if constexpr (requires { dialog->IsClosing(); }) {
            if (dialog->IsClosing()) {  // it is about to end
                destroy(guiObject);
                Init();
            }
        }
        if constexpr (requires { dialog->ShowMe(parameters); }) {
            dialog->ShowMe(parameters);
        } else {
            dialog->Show();
        }
        GuiController::Show(parameters);
    }
    void Hide(const Parameters& parameters) override {
        if constexpr (requires { dialog->HideMe(); }) {
            dialog->HideMe();
        } else {
            dialog->Hide();
        }
        GuiController::Hide(parameters);
    }
};

}  // namespace QProject
