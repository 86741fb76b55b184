#include "flow/unlock/QuestFlow.h"

#include <utility>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Box.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/older/GuiManager.h"

namespace QProject {

void QuestFlow::UpdateActive() {
    SetUpLabel();
    const int opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("Quest");
    disposables.dispose();
    disposables.add(each(this, Moment::Frame, [this, opensAt] {
        const bool isOpen = User().HighestMissionWonId() >= opensAt;
        object().setActive(isOpen);
        if (isOpen && FirstShow && GuiManager::CheckOnWorldMap() && !EventShortTimeController::IsInSpecialSpace()) RunTutorial();
    }));
}

// --- The countdown ----------------------------------------------------------------------------------------

void QuestFlow::SetUpLabel() {
    constexpr int kSize = 42;
    const Handle<ControlPointMap2DCtrl> point = object().component<ControlPointMap2DCtrl>();
    txtOnMapPoint = point->numR;
    goNoServerTime = point->goNoServerTime;
    if (!txtOnMapPoint) return;
    txtOnMapPoint->box().setAnchor(Anchor::Top);
    txtOnMapPoint->setOverflow(TextOverflow::Show);
    txtOnMapPoint->color = Color::white();
    txtOnMapPoint->setFontSize(kSize);
    txtOnMapPoint->object().setLocalPosition({0, kSize, 0});
}

void QuestFlow::frame() {
    if (!txtOnMapPoint) return;
    const bool isDue = (User().dailyQuestClaimedBigReward() || User().dailyQuestClaimedBigRewardX2()) &&
                       !EventShortTimeController::IsInSpecialSpace();
    const bool hasTime = ServerConfigManager::HaveServerTime();
    txtOnMapPoint->object().setActive(isDue);
    if (goNoServerTime) goNoServerTime->setActive(isDue && !hasTime);
    if (!isDue) return;
    const Date now = ServerConfigManager::Now();
    const Span left = hasTime ? now.date().addDays(1) - now : Span(-1);
    if (std::exchange(shownTicks, left.ticks()) != left.ticks())
        txtOnMapPoint->setText(hasTime ? toText(left, "hh\\:mm\\:ss") : "--:--:--");
}

// --- The tutorial -----------------------------------------------------------------------------------------

/// So that there is something to claim.
void QuestFlow::FinishOneQuest() {
    const auto asksForOneBattle = [](const Shared<DailyQuestData>& quest) {
        return quest->questType == DailyQuestType::PlayMission && quest->counterObjective == 1;
    };
    if (DailyQuestManager::CountFinishedQuestButNotClaimed() == 0 && User().dailyQuestData().find(asksForOneBattle))
        DailyQuestManager::Counter(DailyQuestType::PlayMission);
}

void QuestFlow::RunTutorial() {
    FinishOneQuest();
    UNBUILT("QuickTutorial.Push: the quests");
    FirstShow = false;
}

DESCRIBE(QuestFlow, Component) {}

}  // namespace QProject
