#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class ItemDisplay;
struct ConfigSeasonPassRecord;

/// A tier of the head-shot master, in its popup.
class HeadShotMasterItem : public Component {
public:
    // Set in the template.
    Handle<Label> txt_Tier;
    Handle<Image> img_Tier_BG;
    std::string spriteTier, spriteTierAchieve;  ///< the background before and after the tier is reached
    Handle<ItemDisplay> reward;
    Handle<SceneObject> claimed;

    void SetData(const ConfigSeasonPassRecord& tier, bool isAchieved, bool isfirstorlast);
};

/// A strip of rewards. Nothing fills it, and its arrows lead nowhere.
class BattlepassCollectAllComponent : public Component {
public:
    void Hide();
    void OnNextReward() {}
    void OnPreReward() {}
};

}  // namespace QProject
