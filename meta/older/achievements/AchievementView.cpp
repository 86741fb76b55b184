/*
 * Shows achievements by group, in a list where places out of view carry no row once the list has
 * settled. Show builds the tabs and selects the first, and selecting a tab makes a light, empty
 * place for each achievement that isn't secret. UpdateListForPerformance then hangs rows into
 * places, and frame calls it again to follow the scrolling. Rows move between the places in
 * containerList and the idle ones in poolQueue, and are destroyed only when the view hides.
 */
#include "meta/older/achievements/AchievementView.h"

#include <limits>

#include "config/ConfigManager.h"
#include "config/quests/ConfigAchievement.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/MapCover.h"

namespace QProject {

// --- Opening and closing ----------------------------------------------------------------------------------

void AchievementView::Show() {
    View::Show();
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_ACHIEVEMENT);
    // This has to come before SetupTypeList, which selects its first tab only while there is no
    // current one.
    currentTab = nullptr;
    SetupTypeList();
}

void AchievementView::Hide() {
    View::Hide();
    // Clearing the list sends its rows to the pool, so it must come before the pool is emptied, or
    // those rows would be left over.
    ClearList();
    for (const Handle<AchievementElementUI>& row : std::exchange(poolQueue, {})) destroy(row->object());
    typeContainer->destroyChildren();
    MapCover(SubMapState::MAP_STATE_ACHIEVEMENT).GiveBack();
}

void AchievementView::frame() {
    // The largest int marks the call of each frame, which is skipped while a new list settles.
    UpdateListForPerformance(std::numeric_limits<int>::max(), false);
}

// --- The groups -------------------------------------------------------------------------------------------

void AchievementView::SetupTypeList() {
    typeContainer->destroyChildren();
    for (const auto& group : Tables().configAchievementGroupV2()->records) {
        const auto tab = world().copy(typeTemplate, typeContainer)->component<AchievementTypeUI>();
        tab->Init(group, 0, false, false, [this](const auto& clicked) { SelectTab(clicked); });
        if (!currentTab) SelectTab(tab);
    }
}

void AchievementView::SelectTab(const Handle<AchievementTypeUI>& tab) {
    // Clicking the current tab again doesn't build the list anew.
    if (tab == currentTab) return;
    if (currentTab) currentTab->SetSelected(false);
    currentTab = tab;
    tab->SetSelected(true);
    rewardText->setText(toText(tab->record->rewardValue));
    RefreshProgressText(0);
    FillList(tab->record->id);
}

void AchievementView::RefreshProgressText(float share) {
    constexpr float kPercent = 100, kHalf = 0.5f;
    progressText->setText(AchievementTypeUI::PercentText(share * kPercent));
    // The share runs from 0 to 1: 0.5 gives "50%", a bar of half width and already the highlight
    // color.
    progressBar->setLocalScale({share, 1, 1});
    progressFill->color = share >= kHalf ? highlightColor : normalColor;
}

// --- The list ---------------------------------------------------------------------------------------------

/// The secret ones come last, as one row.
void AchievementView::FillList(int group) {
    constexpr int kFirstRows = 6;
    ClearList();
    int hidden = 0;
    for (const auto& record : Tables().configAchievementV2()->records) {
        if (record->groupId != group) continue;
        // Both branches must have the same type, hence the cast to void. With 8 records of which 3
        // are secret, 5 places are made here, and one with "+3" follows.
        record->IsHidden() ? void(++hidden) : AddContainer(record, 0);
    }
    if (hidden > 0) AddContainer(nullptr, hidden);
    // The new places have no final positions yet, so the first six get rows without a look at
    // where they are.
    UpdateListForPerformance(kFirstRows, true);
    start(Setup());
}

void AchievementView::AddContainer(Shared<AchievementV2Record> record, int hiddenCount) {
    const Handle<SceneObject> place = world().copy(containerTemplate, achievementContainer);
    containerList.add({place, nullptr, std::move(record), hiddenCount});
}

void AchievementView::ClearList() {
    for (ContainerData& container : containerList) {
        // The row hangs below its place and has to leave it before the place is destroyed.
        PutBack(container);
        destroy(container.transform);
    }
    containerList.clear();
}

/// The places find theirs in the meantime.
Routine AchievementView::Setup() {
    isSetup = true;
    co_await frames(2);
    isSetup = false;
}

bool AchievementView::IsSeen(const ContainerData& container) const {
    const float y = container.transform->position().y;
    // Only the position of the place counts, not its height; both borders are included.
    return y <= achievementContainerTop->position().y && y >= achievementContainerBottom->position().y;
}

void AchievementView::UpdateListForPerformance(int max, bool force) {
    if (max == std::numeric_limits<int>::max() && isSetup) return;
    for (int i = 0; i < containerList.size(); ++i) {
        // It must be a reference, because taking or giving a row changes Item in the list's own
        // entry.
        ContainerData& container = containerList[i];
        // Taking back comes first, so a row freed here can serve a later place in the same pass.
        if (container.IsActive() && !force && !IsSeen(container)) PutBack(container);
        if (i >= max || container.IsActive() || (!force && !IsSeen(container))) continue;
        if (container.hiddenCount > 0) {
            TakeRow()->ShowHidden(container, container.hiddenCount);
        } else {
            TakeRow()->Show(container, nullptr, container.record, {});
        }
    }
}

Handle<AchievementElementUI> AchievementView::TakeRow() {
    if (poolQueue.empty())
        return world().copy(elementTemplate, poolContainer)->component<AchievementElementUI>();
    const Handle<AchievementElementUI> row = poolQueue.last();
    poolQueue.removeAt(poolQueue.size() - 1);
    return row;
}

void AchievementView::PutBack(ContainerData& container) {
    const Handle<AchievementElementUI> row = std::exchange(container.Item, nullptr);
    // A place without a row is left as it is, so ClearList can call this for all of them.
    if (!row) return;
    row->object().setParent(poolContainer, Keep::Local);
    row->object().setActive(false);
    poolQueue.add(row);
}

DESCRIBE(AchievementView, View) {
    FIELDS(typeContainer, achievementContainer, poolContainer, achievementContainerTop,
           achievementContainerBottom, typeTemplate, elementTemplate, containerTemplate, progressBar,
           progressFill, progressText, rewardText, normalColor, highlightColor);
    OPERATIONS(Hide);
}
DESCRIBE(AchievementViewController, GuiController) {}

}  // namespace QProject
