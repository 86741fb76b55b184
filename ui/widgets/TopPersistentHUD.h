#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

/// The bar along the top of all screens outside of battle: the player's money, the title of the present
/// screen, and the way back.
class TopPersistentHUD : public View {
public:
    static Handle<TopPersistentHUD> Instance();  ///< none while there is no bar

    // Set in the template.
    Handle<Label> lbcash, lbgold;
    Handle<Label> viewTitle;
    Handle<SceneObject> backUGUI;  ///< the back button

    // Where the counters stand in the bar.
    static Vector3 CashPos();
    static Vector3 GoldPos();

    void OnBackClick();
    void SetTitle(int localizeTitleId);
    void SetTitle(const std::string& title);

    /// Locks the whole bar, the back key with it, while something moves by itself.
    void SetButtonsInteractable(bool interactable);

    using View::Render;
    void Render(const Shared<UIState>& state) override;
};

}  // namespace QProject
