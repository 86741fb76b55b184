#pragma once

#include <string_view>

#include "core/Game.h"
#include "core/assets/ObjectToPool.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct DailyBonusConfig;

/// A day of the login bonus on the newer screens, out of the pool "ItemDailyBonusCtrl". The screen decides
/// which day is claimed, and saves.
class ItemDailyCtrl : public ObjectToPool {
public:
    // Set in the template.
    Handle<Image> _itemBg, _itemIcon;
    Handle<Label> _day, _num;
    Handle<SceneObject> _goGot, _recievedIcon;
    int _customConsumableItemType = -1, _customConsumableItemValue = -1;  ///< see DailyGift::kReplaced

    Shared<DailyBonusConfig> Config() const { return _config; }
    void Init(Shared<DailyBonusConfig> config, int currentDay, bool isQuestTab);
    void Refresh(int indexDay, bool isQuestTab);
    void GiveGift();
    static std::string_view GetBoostItemsName(int itemID);  ///< for the statistics
    static constexpr bool CanSkipNonComsumableReward() { return false; }

private:
    Shared<DailyBonusConfig> _config;
};

}  // namespace QProject
