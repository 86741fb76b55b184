/*
 * Recommends one quest in a box on the map and opens the quest screen at the matching tab when the
 * box is clicked. Callers hand over candidates; a daily or main quest is drawn from them at
 * random, and its texts are written before the box appears. The kind of quest is kept in
 * currentrecommend, which the click goes by later. The box also hides whenever a scene starts to
 * load.
 */
#include "flow/map/QRecommend.h"

#include "config/ConfigManager.h"
#include "config/quests/ConfigQuest.h"
#include "core/loading/LoadingManager.h"
#include "data/quests/QuestRecords.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapView.h"
#include "meta/quests/QuestManager.h"
#include "meta/quests/QuestTexts.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

// The first call copies the box under the map, so the map view must exist by then.
Handle<QRecommend> QRecommend::Instance() {
    if (const auto present = world().first<QRecommend>()) return present;
    const Handle<SceneObject> map = ControlMapView::instance()->object();
    return world().copy(load<SceneObject>("Prefab/UI/BigMap/Recommend"), map)->component<QRecommend>();
}

void QRecommend::created() {
    HideRecommend();
    LoadingManager::LoadingSceneStart().add(this, &QRecommend::HideRecommend);
}

// Takes back what created added; the two must stay a pair.
void QRecommend::destroyed() {
    LoadingManager::LoadingSceneStart().remove(this, &QRecommend::HideRecommend);
}

// Just the group goes off. The component's own object stays as it is, and currentrecommend keeps
// its last value.
void QRecommend::HideRecommend() {
    group->setActive(false);
}

void QRecommend::Show(RecommendTask task) {
    currentrecommend = task;
    group->setActive(true);
}

void QRecommend::ShowDailyRecommend(const List<Shared<DailyQuestData>>& open) {
    // Drawing needs at least one entry, so the empty list is sent away first.
    if (open.empty()) return HideRecommend();
    const Shared<DailyQuestData> quest = sharedRandom().pick(open);
    RefreshDailyQuest(*quest);
    Show(RecommendTask::Daily_Quest);
}

void QRecommend::ShowMainReCommend(const List<int>& displayed) {
    // The test for an empty list stands first, so nothing is drawn from it. A drawn quest without
    // a record or data hides the box too.
    if (displayed.empty() || !RefreshMainQuest(sharedRandom().pick(displayed))) return HideRecommend();
    Show(RecommendTask::Main_Quest);
}

void QRecommend::ShowEventRecommend() {
    Show(RecommendTask::Event_Quest);
}

void QRecommend::RefreshDailyQuest(const DailyQuestData& quest) {
    lbTitle->setText("Daily quest:");
    // With 3 of 5 done this reads like "Win battles(3/5)".
    lbDes->setText(format("{0}({1}/{2})", QuestTexts::Of(quest), quest.curCounter, quest.counterObjective));
}

bool QRecommend::RefreshMainQuest(int questId) {
    const Shared<QuestRecord> row = Tables().configQuest()->GetQuest(questId);
    const Shared<MainQuestData> quest = QuestManager::GetQuestData(questId);
    // Checked before any label changes, so a failure leaves the old texts whole.
    if (!row || !quest) return false;
    lbTitle->setText("Main:");
    lbDes->setText(QuestTexts::Of(*row, *quest) + QuestTexts::Progress(*quest));
    return true;
}

void QRecommend::RecomentBoxClick() {
    if (currentrecommend == RecommendTask::None) return;
    const bool isMain = currentrecommend == RecommendTask::Main_Quest;
    // The report can tell main from daily and nothing else, so event clicks are left out.
    if (currentrecommend != RecommendTask::Event_Quest)
        TrackingManager::LogFBUIQuestClick("Recommend", isMain);
    GuiManager::ShowQuest();
    // Asked for after ShowQuest, which brings up the screen whose tab is chosen here.
    if (const Handle<QuestInfoView> quests = QuestInfoView::Instance())
        quests->ShowQuest(isMain                                           ? QuestSubTab::Main
                          : currentrecommend == RecommendTask::Event_Quest ? QuestSubTab::Event
                                                                           : QuestSubTab::Daily);
}

DESCRIBE(QRecommend, Component) {
    FIELDS(group, lbTitle, lbDes);
    OPERATIONS(RecomentBoxClick);
}

}  // namespace QProject
