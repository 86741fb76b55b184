/*
 * Shows what one wave of the endless mode pays. A wave beyond curBonusWave shows its money in one
 * of three layouts, for gold, cash or both; an earlier one shows the box. Gun fragments fill the
 * module slots when the new upgrade system is on.
 */
#include "flow/older/endless/EndlessRewardItemCtrl.h"

#include "config/ConfigManager.h"
#include "config/rewards/ConfigEndlessReward.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/widgets/rewards/ModuleItemDisplay.h"

namespace QProject {

void EndlessRewardItemCtrl::UpdateReward(const ConfigEndlessRewardRecord& reward, int curBonusWave,
                                         const List<int>& fragments) {
    // Each amount is written to both of its labels, as the layout is chosen further down.
    for (const Handle<Label>& gold : {endlessGoldNum, endlessBothGoldNum})
        gold->setText(std::to_string(reward.FirstRewardGold));
    for (const Handle<Label>& cash : {endlessCashNum, endlessBothCashNum})
        cash->setText(std::to_string(reward.RewardCash));
    endlessWave->setText(format("WAVE {0}", reward.Wave));

    // With curBonusWave at 10, wave 10 has been paid and shows the box, while wave 11 still shows
    // its money.
    const bool isOpen = curBonusWave < reward.Wave;
    const bool hasGold = reward.FirstRewardGold > 0, hasCash = reward.RewardCash > 0;
    // The three conditions exclude one another, so at most one layout is on; a reward with neither
    // gold nor cash shows none.
    endlessGoldObj->setActive(isOpen && hasGold && !hasCash);
    endlessCashObj->setActive(isOpen && !hasGold && hasCash);
    endlessBothdObj->setActive(isOpen && hasGold && hasCash);
    endlessBoxObj->setActive(!isOpen);
    groupFragments->setActive(!fragments.empty());
    // Without the new system the slots are left as they are.
    if (!QSystem::IsFirebaseABTesting_NewGunUpgradeSystem()) return;
    for (int i = 0; i < _moduleItems.size(); ++i) {
        // Slots past the end of the list are hidden, which also keeps the index below in range:
        // with 2 fragments and 3 slots the third goes off.
        const bool isShown = isOpen && i < fragments.size();
        _moduleItems[i]->object().setActive(isShown);
        if (isShown)
            _moduleItems[i]->SetItem(Tables().configItem()->GetPicNameFromID(fragments[i]),
                                     QSystem::FRAGMENT_DROP_PER_WAVE_ENDLESS);
    }
}

DESCRIBE(EndlessRewardItemCtrl, Component) {
    FIELDS(endlessWave, endlessGoldNum, endlessCashNum, endlessBothGoldNum, endlessBothCashNum,
           endlessGoldObj, endlessCashObj, endlessBothdObj, endlessBoxObj, groupFragments, _moduleItems);
}

}  // namespace QProject
