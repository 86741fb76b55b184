#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class Material;
}  // namespace engine

namespace QProject {

struct ConfigCardRecord;

/// A card with the player's level and copies of it.
class CardUI : public Component {
public:
    static std::string NameOf(const ConfigCardRecord& card);
    static std::string LevelText(int level);         ///< "Lv03"
    static std::string PercentText(double percent);  ///< to two decimals

    // Set in the template.
    Handle<Label> txtCardName, txtLevel, txtQuantity, txtPowerIncreaseValue, txtMissionUnlock;
    Handle<SceneObject> progressHolder;
    Handle<Image> imgProgress, imgBG, imgCard, imgFrame, imgIconUpgrade, imgTagNew, imgLock, shinyLineEffect,
        imgSelected;
    List<Handle<Material>> matFrame;
    Handle<CanvasGroup> canvasGroup;

    Shared<ConfigCardRecord> CardConfig;  ///< that it shows

    void UpdateInfo(const Shared<ConfigCardRecord>& card);  ///< none hides it
    void OnClickCard();
    void HideTagNew() { ShowTagNew(false); }
    void PlayFade(float delay);
    void HideProgress();

    void created() override;

private:
    void ShowTagNew(bool isShown);
    void ShowOwned();
};

}  // namespace QProject
