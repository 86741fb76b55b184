#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Tells the player once that the game's speed can be set. Opened by the queue of popups.
class NewSettingPopup : public Component {
public:
    void Show();
    // Its buttons.
    void Hide();
    void OnGoToSetting();
};

}  // namespace QProject
