#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/Component.h"

namespace engine {
class Graphic;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class CardStatUI;
class CardUI;

/// Raises one card by a level, before the player's eyes.
class Upgrade1CardPanel : public Component {
public:
    static Handle<SceneObject>& FXPushAwayPrefab();  ///< from the cards' bundle

    // Set in the template.
    Handle<SceneObject> panelCard;
    Handle<CardUI> Card;
    Handle<Label> txtCurLevel, txtNextLevel;
    Handle<CardStatUI> cardStatUI;
    List<Handle<Image>> imgFlare;
    List<Handle<Graphic>> nextLevelStats;
    Handle<SceneObject> fxPushAwayParent, lightningEffectPrefab, lightningEffectParent, fxSlamCard;
    Handle<Image> shinyLineEffect;

    void UpdateStats();  ///< of `Card`, and begins
    void UpgradeAnim();
    void UpgradeCard();  ///< pays and raises in one save

private:
    struct Loaded {
        Handle<SceneObject> flash;
    };

    void HideNewLevel();
    void StrikeLightning();
    void OnUpgradeShown();

    Handle<SceneObject> fxPushAway;
    bool willCardChangeAwakenLevel = false;
};

}  // namespace QProject
