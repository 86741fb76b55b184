#pragma once

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class StateButton;
}  // namespace engine

namespace QProject {

/// The older offer to raise a battle's reward for an ad.
class EndBattleVideoAdsPopup : public Component {
public:
    // Set in the template. Each amount lies in a block with its icon.
    Handle<Label> title, des, lbgold, lbcash, lbtextbutton;
    Handle<SceneObject> groupwin, grouplose;
    Handle<StateButton> btnWatchAd;

    void ShowWinVideoAdsPopup(int factor, MissionType crtType, bool isInteractable);  ///< 2 to 4 times
    void ShowLostVideoAdsPopup(int gold, int cash);
    void OnCloseClick();
    void OnWatchVideoClick();
};

}  // namespace QProject
