#pragma once

#include "core/assets/ObjectToPool.h"
#include "meta/skins/ItemDisplayCtrl.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

// Plain cells for one reward each; whoever fills a list with them knows what they mean.

class RewardItem : public ObjectToPool {
public:
    Handle<engine::Image> IconSprt;
    Handle<engine::Label> NumberLbl, NameLbl;
};

/// Of an event. Its button is off until the list switches it on.
class EventRewardItemCtrl : public Component {
public:
    Handle<engine::Button> btnItem;
    Handle<engine::Image> icon;
    Handle<engine::Label> countLb;

    int _rewardid = 0;
    int _num = 0;
    bool needUpdateSprite = true;  ///< the icon doesn't show the reward yet

    void SetReward(int id, int count);
    void SetReward(const std::string& id, int count);
};

/// A chest with gun modules.
class ItemModuleChestDisplay : public ItemDisplayCtrl {
public:
    Handle<engine::Label> _amount;
    int _tooltipId = 0;

    int GetTooltipId() const override { return _tooltipId; }
    void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible) override;
};

}  // namespace QProject
