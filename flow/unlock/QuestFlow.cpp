/*
 * Shows the quest point once its mission is won, starts its tutorial on the free map, and draws a
 * countdown to the next day on the point. Two things run in each frame: the check given to Watch
 * decides about the point and the tutorial, and frame decides about the countdown. SetUpLabel has
 * to come first, since frame does nothing without a label. The tutorial prepares a claimable
 * quest, leads into the list and ends with the hand on the back button.
 */
#include "flow/unlock/QuestFlow.h"

#include <utility>

#include "battle/hud/Shown.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/quests/screen/DailyQuestUI.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

void QuestFlow::UpdateActive() {
    SetUpLabel();
    const int opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("Quest");
    Watch([this, opensAt] {
        const bool isOpen = User().HighestMissionWonId() >= opensAt;
        object().setActive(isOpen);
        // FirstShow goes to Push together with the chain. It has to be cleared there, or this line
        // would queue the tutorial again in the next frame.
        if (isOpen && FirstShow && IsOnFreeMap()) RunTutorial();
    });
}

// --- The countdown ----------------------------------------------------------------------------------------

void QuestFlow::SetUpLabel() {
    constexpr int kSize = 42;
    constexpr Vector3 kPlaceOfHint{10, -38, 0};
    const Handle<ControlPointMap2DCtrl> point = object().component<ControlPointMap2DCtrl>();
    txtOnMapPoint = point->numR;
    goNoServerTime = point->goNoServerTime;
    // A point without a label gets no countdown, and its hint is left alone.
    if (!txtOnMapPoint) return;
    txtOnMapPoint->box().setAnchor(Anchor::Top);
    txtOnMapPoint->setOverflow(TextOverflow::Show);
    txtOnMapPoint->color = Color::white();
    txtOnMapPoint->setFontSize(kSize);
    txtOnMapPoint->object().setLocalPosition(kPlaceOfHint);
    hint = object().find("Hint");
}

void QuestFlow::frame() {
    if (!txtOnMapPoint) return;
    // Either form of the big reward starts the countdown, but the event's own map suppresses it.
    const bool isDue = (User().dailyQuestClaimedBigReward() || User().dailyQuestClaimedBigRewardX2()) &&
                       !EventShortTimeController::IsInSpecialSpace();
    const bool hasTime = ServerConfigManager::HaveServerTime();
    txtOnMapPoint->object().setActive(isDue);
    // Hint and countdown share the place, so exactly one of them is shown.
    SetShown(hint, !isDue);
    if (goNoServerTime) goNoServerTime->setActive(isDue && !hasTime);
    if (!isDue) return;
    const Date now = ServerConfigManager::Now();
    // At 21:30:00 the next midnight is 02:30:00 away. A real difference is always above zero, so
    // -1 can stand for an unknown time.
    const Span left = hasTime ? now.date().addDays(1) - now : Span(-1);
    // The text is set only when the value differs from the last one. The optional starts empty, so
    // the first pass always writes, while an unknown time writes its dashes just once.
    if (std::exchange(shownTicks, left.ticks()) != left.ticks())
        txtOnMapPoint->setText(hasTime ? toText(left, "hh\\:mm\\:ss") : "--:--:--");
}

// --- The tutorial -----------------------------------------------------------------------------------------

/// So that there is something to claim.
void QuestFlow::FinishOneQuest() {
    // One count must be enough to finish the quest: an objective of 1 fits, one of 3 would still
    // be open afterwards.
    const auto asksForOneBattle = [](const Shared<DailyQuestData>& quest) {
        return quest->questType == DailyQuestType::PlayMission && quest->counterObjective == 1;
    };
    // Nothing is counted when a finished quest already waits to be claimed.
    if (DailyQuestManager::CountFinishedQuestButNotClaimed() == 0 &&
        User().dailyQuestData().find(asksForOneBattle))
        DailyQuestManager::Counter(DailyQuestType::PlayMission);
}

/// The list stands still meanwhile.
Handle<QV2TutorialNode> QuestFlow::NodeOfFirstRow() {
    const DailyQuestUI& row = *DailyQuestPanel::Instance()->listDailyQuestItem.first();
    // An active claim button is pointed at, otherwise the one that leads to the task. A click on
    // either of the two ends the step.
    const bool canClaim = row.btnClaim->object().isActive();
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On((canClaim ? row.btnClaim : row.btnGo)->object());
    node->offsetRectHandPosition = {0, 25, 0};
    node->offsetMaskSize = {130, 30};
    node->offsetBorder = {30, 30};
    // Its own button reports by itself.
    (canClaim ? row.btnGo : row.btnClaim)->clicked.add(node, [node] { node->Click(); });
    // LeadBack turns the panel on again, so it has to follow this step in the chain.
    QuestInfoView::Instance()->DailyTaskPanel->setEnabled(false);
    return node;
}

void QuestFlow::LeadBack() {
    QuestInfoView::Instance()->DailyTaskPanel->setEnabled(true);
    // The button just pressed may have led to another screen, where this hand would make no sense.
    if (GUIManager::IsCurrentView("Screen_DailyQuestView"))
        QuestInfoView::Instance()->TutorialHand()->PlayAnimY(TopPersistentHUD::Instance()->backBtn->object());
}

void QuestFlow::RunTutorial() {
    constexpr int kTextQuests = 101806;
    constexpr const char* kLocation = "QUEST";
    const Handle<QV2TutorialNode> point = MapPointNode();
    // Runs when the tutorial is queued, so the count is made before the player opens the list.
    FinishOneQuest();
    Steps chain = Introduce(kTextQuests, point, kLocation);
    // NodeOfFirstRow uses the panel without a test. It is passed as a function and so runs only
    // after this wait.
    chain.wait(until([] { return DailyQuestPanel::Instance() && DailyQuestPanel::Instance()->showing; }));
    chain.add(QuickTutorial::ShowNode(NodeOfFirstRow, false));
    chain.add(QuickTutorial::TrackData(3, kLocation));
    chain.call(LeadBack);
    QuickTutorial::Push(chain, TutorialPriority::Quest, FirstShow);
}

DESCRIBE(QuestFlow, IconFlow) {}

}  // namespace QProject
