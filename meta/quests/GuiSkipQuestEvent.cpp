/*
 * Handles the popup's yes button in one of two ways, chosen by isAchievement: paying gold to
 * complete a main quest, or posting an achievement. Either way ends quietly when its questData or
 * achieRecord is missing.
 */
#include "meta/quests/GuiSkipQuestEvent.h"

#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/object/Describe.h"
#include "meta/quests/QuestManager.h"
#include "services/analytics/TrackingManager.h"
#include "services/social/FacebookEventManager.h"

namespace QProject {

void GuiSkipQuestEvent::OnBtnYes() {
    if (isAchievement) {
        ShareAchievement();
    } else {
        SkipQuest();
    }
}

void GuiSkipQuestEvent::SkipQuest() {
    // Checked before anything is paid, so a completed quest costs nothing more. Gold equal to the
    // price is enough: 50 gold buys a skip at 50, 49 does not.
    if (!questData || questData->IsCompleted() || User().payMoney < questData->questSkipGold) return;
    QSystem::instance()->money.AddPayMoney(-questData->questSkipGold, TradeFeature::MainQuest);
    QuestManager::SetCompletedQuest(questData->questId);
    TrackingManager::QuestCompleted(questRecord, true, questData->questSkipGold, PriceType::PriceTypePay);
}

void GuiSkipQuestEvent::ShareAchievement() {
    if (!achieRecord) return;
    // The id and text are copied into the closure, so it needs nothing from this component when it
    // runs.
    QSystem::instance()->services.ExecuteFunctionWithNetworkStatus(
        [id = achieRecord->achievementId, text = descAchi] {
            FacebookEventManager::FeedAchievement(id, text);
        });
}

DESCRIBE(GuiSkipQuestEvent, Component) {
    FIELDS(questDesc, cost, achiDesc, achicost, goQuest, goAchi);
    OPERATIONS(OnBtnYes, OnBtnNo);
}

}  // namespace QProject
