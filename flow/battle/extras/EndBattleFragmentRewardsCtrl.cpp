/*
 * Hands out the gun fragments that a normal mission drops and lets them grow into view.
 * SetUpFragment credits and shows them in the same pass, so each call pays again, while
 * HideFragmentsReward touches nothing but the slots.
 */
#include "flow/battle/extras/EndBattleFragmentRewardsCtrl.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

bool EndBattleFragmentRewardsCtrl::SetUpFragment(MissionType missionType, float waitingtime) {
    constexpr int kMost = 2;
    // Comes before the early return, so that slots from an earlier battle vanish even when nothing
    // is given now.
    HideFragmentsReward();
    if (missionType != MissionType::Normal || !QSystem::IsFirebaseABTesting_NewGunUpgradeSystem())
        return false;
    const List<int> guns = QSystem::GetFragmentCanDropInBattle();
    // One index runs through all three template lists, but only rewardFragments bounds it, so the
    // other two need at least as many entries. With 3 guns and 2 slots the third gun is neither
    // credited nor shown.
    for (int i = 0; i < std::min({guns.size(), rewardFragments.size(), kMost}); ++i) {
        QSystem::AddFragments(guns[i], QSystem::FRAGMENT_DROP_MAIN_MISSION);
        rewardFragments[i]->setActive(true);
        rewardFragmentIcons[i]->setSprite(
            GUIManager::GetSpriteGunShop(Tables().configItem()->GetPicNameFromID(guns[i])));
        rewardFragmentAmounts[i]->setText(toText(QSystem::FRAGMENT_DROP_MAIN_MISSION));
        const Handle<TweenComponent> growth = tweenComponent(*rewardFragments[i], TweenedProperty::Scale);
        growth->from = {};
        growth->to = {1, 1, 1, 0};
        growth->delay = waitingtime;
        growth->reset();
        growth->playForward();
    }
    return !guns.empty();
}

void EndBattleFragmentRewardsCtrl::HideFragmentsReward() {
    for (const Handle<SceneObject>& fragment : rewardFragments) fragment->setActive(false);
}

DESCRIBE(EndBattleFragmentRewardsCtrl, Component) {
    FIELDS(rewardFragments, rewardFragmentIcons, rewardFragmentAmounts);
}

}  // namespace QProject
