/*
 * Follows a new player through the lesson on the first boost, from the mission screen to the start
 * of the battle. Lessons are switched off while the player is brought to the state after mission 8
 * and switched on again before the screen of mission 9 opens. From there the order of taps counts:
 * the narrator, then the boost, then the start button.
 */
#include <gtest/gtest.h>

#include "battle/items/BattleItemManager.h"
#include "battle/items/BoostItemUI.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/GameState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Label.h"
#include "flow/battle/MissionInfoView.h"
#include "tests/tutorials/NewPlayer.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

using BoostLesson = NewPlayer;

TEST_F(BoostLesson, givesThreeAndLeadsIntoTheBattle) {
    constexpr int kMission = 9;
    QuickTutorial::SkipTutorial = true;  // those of the other features
    ComeBackAfter(kMission - 1);
    Wait(5);
    QMessageBox::Hide();
    QuickTutorial::SkipTutorial = false;
    GUIManager::UIState()->UpdateMissionInfoData(MissionType::Normal, kMission);
    GUIManager::ShowView("Screen_MissionInfoView");
    Until(QuickTutorial::IsNarratorShown);
    const Handle<MissionInfoView> screen = MissionInfoView::instance();
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::Toxic), 3);
    EXPECT_EQ(User().unlockedBoostIDs, List<int>({0}));
    // Only the first boost is unlocked by this lesson; the second one keeps its lock.
    EXPECT_TRUE(screen->boostItemUIList[1]->objLock->isActive());
    for (int taps = 0; taps < 2; ++taps) Tap(QuickTutorial::Instance()->npc);
    Wait(1);
    // The start button must refuse a tap until the boost has been chosen, otherwise the player
    // could walk out of the lesson.
    EXPECT_FALSE(canvases().tap(screen->startButton->object()));
    Tap(screen->boostItemUIList[0]->btnUse);
    EXPECT_TRUE(BattleItemManager::IsBoostActiveUI(BoostType::Toxic));
    Wait(1);
    Tap(screen->startButton->object());
    // An empty stream name means that no lesson is running any more.
    Until([] { return QuickTutorial::currentStream().empty(); }, 5);
}

}  // namespace QProject
