/*
 * Keeps a scrolling list of achievement rows cheap by showing only those between two markers, and
 * picks the medal for a number of skulls. The frame check looks through the rows when the list has
 * moved or a refresh is due. The rows belong to a pool and return to it on HideMe.
 */
#include "meta/older/events/rewards/GuiAchievementEvent.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/pool/Pool.h"
#include "engine/time/Clock.h"
#include "engine/ui/ScrollView.h"
#include "meta/older/NarrowScreen.h"
#include "meta/older/events/rewards/AchievementItem.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void GuiAchievementEvent::ShowMe(const Parameters&) {
    cover.Take();
}

void GuiAchievementEvent::HideMe() {
    cover.GiveBack();
    // Inactive rows are included, or they would stay out of the pool with this listener still on
    // them.
    for (const auto& row : gridContainer->componentsBelow<AchievementItem>(Include::Inactive)) {
        row->onReceivedAchievement.remove(this, &GuiAchievementEvent::OnReceivedAchievement);
        poolAchi->giveBack(row->object());
    }
}

void GuiAchievementEvent::Hide() {
    GuiManager::Hide(OlderController<GuiAchievementEventController>());
}

void GuiAchievementEvent::OnBtnExitClick() {
    QSystem::instance()->SaveGame();
    Hide();
}

void GuiAchievementEvent::RefreshMedal(int sumSkull) {
    const int step = numMedalChange == 0 ? 0 : sumSkull / numMedalChange;
    // With 10 skulls a medal, 25 give step 2 and "KillRovivus3"; from 50 on it stays at 6. A step
    // length of 0 gives the first medal.
    spMedal->SetSpriteName("KillRovivus" + std::to_string(std::clamp(step + 1, 1, numMedal)));
}

void GuiAchievementEvent::OnReceivedAchievement(int achieveId) {
    object().setActive(true);
    draggablePanel->setEnabled(true);
    constexpr int kUntilLaidOut = 2;
    if (achieveId != 0) return;
    // The look-through comes one frame after this number: set on frame 100, it is 102 and the rows
    // are checked on 103.
    needRefreshframe = clock().frameNumber() + kUntilLaidOut;
    log::info("needRefreshframe");
}

void GuiAchievementEvent::frame() {
    constexpr float kThousandths = 1000;
    const int y = int(draggablePanel->content->anchoredPosition().y * kThousandths);
    // saveY starts at -1, so a list resting at 0 is looked through on its first frame.
    if (y == saveY && clock().frameNumber() != needRefreshframe + 1) return;
    saveY = y;
    ShowRowsInView();
}

void GuiAchievementEvent::ShowRowsInView() {
    const float top = topOBY->position().y, bottom = botOBY->position().y;
    for (const auto& row : gridContainer->componentsBelow<AchievementItem>()) {
        const float y = row->object().position().y;
        // Only the row's goGui is switched, not the row, so the search above still finds it when
        // it scrolls back. A row exactly on a marker shows.
        y<bottom || y> top ? row->HideForPerfomance() : row->ShowForPerfomance();
    }
}

void GuiAchievementEvent::AutoScale34() {
    constexpr float kNarrowWidth = 540;
    constexpr Vector3 kAwayFromNotch = {50, 0, 0};
    if (IsNarrowScreen()) {
        draggablePanel->object().box()->setWidth(kNarrowWidth);
        // This adds to the present position, so running it twice would shift the grid twice;
        // started calls it.
        gridContainer->setLocalPosition(gridContainer->localPosition() + Vector3{3, 0, 0});
        gridContainer->setLocalScale({0.76f, 0.76f, 0.8f});
        btnExit->setLocalScale({0.8f, 0.8f, 1});
        btnExit->setLocalPosition({30, 281, btnExit->localPosition().z});
    }
    // Has to follow the narrow layout, which sets the button's position outright and would wipe
    // out this shift.
    if (GuiManager::Instance()->manualScale && GuiManager::Instance()->manualScale->isIphoneX)
        btnExit->setLocalPosition(btnExit->localPosition() + kAwayFromNotch);
}

DESCRIBE(GuiAchievementEvent, Component) {
    FIELDS(gridContainer, draggablePanel, poolAchi, topOBY, botOBY, spMedal, btnExit, numMedalChange);
    OPERATIONS(OnBtnExitClick);
}
DESCRIBE(GuiAchievementEventController, GuiController) {}

}  // namespace QProject
