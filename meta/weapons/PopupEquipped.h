#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class EquippedItem;

/// Asks which of the two guns that the player carries another one shall replace.
class PopupEquipped : public View {
public:
    void OnButtonCloseClick();

    // Set in the template.
    Handle<EquippedItem> _leftEquippedItem, _rightEquippedItem;
    Handle<engine::Label> _newGun;  ///< name of the gun that needs a place

    void Render(const Shared<UIState>& state) override;
    using View::Render;
    void Hide() override;
};

}  // namespace QProject
