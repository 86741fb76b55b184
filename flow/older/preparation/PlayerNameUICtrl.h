#pragma once

#include "battle/hud/raid/PlayerNameUI.h"
#include "data/Stored.h"
#include "engine/tween/Tween.h"

namespace engine {
class Box;
}

namespace QProject {

/// The player's name on the older screen before a battle. An arrow points at it until the player has seen it.
class PlayerNameUICtrl : public PlayerNameUI {
public:
    static constexpr Stored<int> WasHinted{"show_player_name", -1};

    // Set in the template.
    Handle<SceneObject> playerNameHint;
    Handle<Box> arrow;

    void Init();
    void Show();
    void Hide() { object().setActive(false); }
    void FocusInput();
    std::string GetName() const;
    bool CheckName(bool showError);  ///< and keeps it, if it will do
    void ShowPlayerNameHint();
    void ClosePlayerNameHint();

    void disabled() override;

private:
    bool isInit = false;
    Tween pointing;
};

}  // namespace QProject
