/*
 * Gives plain reward cells their data, while the look of an event's reward is left to whoever
 * fills the list.
 */
#include "ui/widgets/rewards/RewardCells.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

// Leaves icon and countLb untouched. The button goes off again on each call, so it has to be
// switched on afterwards.
void EventRewardItemCtrl::SetReward(int id, int count) {
    _rewardid = id;
    _num = count;
    needUpdateSprite = false;
    btnItem->setEnabled(false);
}

void EventRewardItemCtrl::SetReward(const std::string& id, int count) {
    SetReward(parse<int>(id), count);
}

void ItemModuleChestDisplay::SetItem(int itemid, int itemvalue, int amount, const std::string& /*name*/,
                                     bool bgvisible) {
    // The base gets an empty name in place of the one passed in; the amount goes to this class's
    // own label as well.
    ItemDisplayCtrl::SetItem(itemid, itemvalue, amount, {}, bgvisible);
    _amount->setText(std::to_string(amount));
}

DESCRIBE(RewardItem, ObjectToPool) {
    FIELDS(IconSprt, NumberLbl, NameLbl);
}
DESCRIBE(EventRewardItemCtrl, Component) {
    FIELDS(btnItem, icon, countLb);
}
DESCRIBE(ItemModuleChestDisplay, ItemDisplayCtrl) {
    FIELDS(_amount, _tooltipId);
}

}  // namespace QProject
