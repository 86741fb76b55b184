#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct DailyBonusConfig;

enum class DYNAMICLOADING_STATUS : std::int32_t {
    NONE = 0,
    WAITING = 1,
    COMPLETE_SUCCESS = 2,
    COMPLETE_ERROR = 3
};

/// A day of the login bonus, in its dialog and among the quests.
class ItemDailyBonus : public Component {
public:
    /// The cell whose second helping waits for an ad; none while the dialog's double claim does.
    static Handle<ItemDailyBonus>& CurrentProcess();

    // Set in the template.
    Handle<Image> icon, icAds;
    Handle<Label> day, num;
    Handle<SceneObject> goGot;         ///< to be taken now
    Handle<SceneObject> recievedIcon;  ///< taken
    Handle<SceneObject> waitingObj, errorObj;
    Handle<SceneObject> bgDay7, bgDay14, specialEffect;
    Handle<SceneObject> reclaim;                                        ///< the button for the second helping
    int customConsumableItemType = -1, customConsumableItemValue = -1;  ///< see DailyGift::kReplaced

    Shared<DailyBonusConfig> config;
    DYNAMICLOADING_STATUS downloadingStatus = DYNAMICLOADING_STATUS::NONE;

    /// `currentDay` counts in the cycle, from 1; `totalDay` in the whole streak, from 0.
    void Init(Shared<DailyBonusConfig> row, int currentDay, int totalDay, bool isQuestTab);
    void Refresh(int indexDay, bool isQuestTab);
    void RefreshDownloadStatus();
    bool GiveGiftAtDay(int indexDay, bool x2);  ///< whether it is that day's
    void GiveGift(bool x2);                     ///< and saves
    void Reclaim();
    Handle<SceneObject> GOReclaim() const { return reclaim; }
    static constexpr bool CanSkipNonComsumableReward() { return false; }

    void frame() override;

private:
    void ShowIcon();
};

}  // namespace QProject
