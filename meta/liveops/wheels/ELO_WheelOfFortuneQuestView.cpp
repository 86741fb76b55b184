/*
 * Lists the current event's quests, with one component per config row, and lets developers start
 * them over. PreRender and ResetQuest both go through InitQuest, which redraws the rows from the
 * event's data.
 */
#include "meta/liveops/wheels/ELO_WheelOfFortuneQuestView.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneQuestComponent.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

void ELO_WheelOfFortuneQuestView::PreRender() {
    btnReset->setActive(QSystem::instance()->state.isUseCheat);
    InitQuest();
}

void ELO_WheelOfFortuneQuestView::InitQuest() {
    const auto config = EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>();
    if (!config) return;
    const auto& rows = config->ConfigELOQuest->records;
    // Rows are added as needed before the loop, which indexes quests by config row.
    ShowCopies(quests, rows.size());
    for (int i = 0; i < rows.size(); ++i) quests[i]->SetQuestInfo(rows[i]);
}

void ELO_WheelOfFortuneQuestView::OnButtonClose() {
    PopupController::Instance()->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void ELO_WheelOfFortuneQuestView::ResetQuest() {
    const auto data = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    if (!data || !QSystem::instance()->state.isUseCheat) return;
    // Both collections go together: progress left without its claims would make the early steps
    // claimable again at once. InitQuest then lets the components fill in starting values, so
    // targets are back at initObjective.
    data->QuestProgress.clear();
    data->QuestMilestone.clear();
    InitQuest();
}

DESCRIBE(ELO_WheelOfFortuneQuestView, View) {
    FIELDS(quests, btnReset);
    OPERATIONS(OnButtonClose, ResetQuest);
}

}  // namespace QProject
