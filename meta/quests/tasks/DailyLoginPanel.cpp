/*
 * Fills the page of login gifts a single time and writes the count of login days above it.
 */
#include "meta/quests/tasks/DailyLoginPanel.h"

#include "config/quests/ConfigQuest.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupDailyRewardsData.h"

namespace QProject {

void DailyLoginPanel::ShowItems() {
    constexpr int kTextLoginDays = 8083;
    const Shared<ConfigDailyBonus> dailyConfig = GUIManager::UIState()->PopupDailyRewardsData->Configs;
    // isInit is set only at the end, so a call made before the configuration is there can be
    // repeated later.
    if (!dailyConfig || isInit) return;
    page.Show(*dailyConfig, _giftHolder, _isQuestTab);
    // Both ends count: from day 3 to day 5 makes 3 days, and the same day makes 1.
    const int days = std::abs(User().countLastDayGift - User().dayFirstGetGift) + 1;
    _countDaylbl->setText(QUtil::ParseString(kTextLoginDays, days));
    isInit = true;
}

DESCRIBE(DailyLoginPanel, Component) {
    FIELDS(_giftHolder, _countDaylbl, _isQuestTab);
}

}  // namespace QProject
