#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Material;
}  // namespace engine

namespace QProject {

struct ConfigCardRecord;

/// One of the cards that rise together, from its old level to its new one.
class CardUpgradeInfo : public Component {
public:
    static Handle<SceneObject>& FXFlarePrefab();  ///< from the cards' bundle

    // Set in the template.
    Handle<Label> txtCardNames, txtFromLv, txtToLv;
    Handle<Image> imgCard, imgBGCard, imgArrow, imgFrame, shinyLineEffect;
    List<Handle<Image>> imgFlare;
    Handle<SceneObject> fxFlareParent;
    List<Handle<Material>> matFrame;

    Shared<ConfigCardRecord> Config;
    bool UpgradeDone = false;  ///< it has shown its new level

    /// `onSlam` is called when it awakens.
    void UpdateInfoStartUpgrade(const Shared<ConfigCardRecord>& card, bool anyAwakens, bool awakens,
                                std::function<void()> onSlam);
    void Upgrade();  ///< as far as its copies go; the caller saves
    void PlayUpgradeAnim();
    void UpdateInfoEndUpgrade();

private:
    struct Loaded {
        Handle<SceneObject> flash;
    };

    void HideNewLevel();
    void ShowLevel(Label& label);
    void OnUpgradeShown();

    Handle<SceneObject> fxFlare;
    bool willBeAwaken = false;
    std::function<void()> onSlamCard;
};

}  // namespace QProject
