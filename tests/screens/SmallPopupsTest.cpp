/*
 * Tests two small popups inside the real screens: the notice about the choice of speed, which must
 * give its place in the queue back even when it decides not to appear, and the reward popup, which
 * uses its cells again.
 */
#include <gtest/gtest.h>

#include "core/TimeScaleManager.h"
#include "core/system/FeatureState.h"
#include "engine/ui/Control.h"
#include "tests/screens/GameScreens.h"
#include "ui/dialogs/NewSettingPopup.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/PopupReceiveRewards.h"

namespace QProject {
namespace {

class SmallPopups : public GameScreens {};

TEST_F(SmallPopups, theSpeedIsAnnouncedOnceAndNeverBlocksTheQueue) {
    const Handle<PopupController> queue = PopupController::Instance();
    const auto popup = Put<NewSettingPopup>("Prefab/UI/NewSettingPopup");
    const auto opens = [&] {
        queue->Push([popup] { popup->Show(); }, POPUP_NAME::GENERAL, PopupController::POPUP_TYPE::CONTROLLER,
                    PopupController::DISPLAY_TYPE::ANYWHERE);
        session.frames(60);
        // The queue must be busy exactly as long as the popup is visible. One that refuses to open
        // but kept its place would hold up all that follow.
        EXPECT_EQ(queue->HaveAnyPopup(), popup->object().isActive());
        return popup->object().isActive();
    };
    EXPECT_FALSE(opens()) << "a new player has no choice of speed";

    TimeScaleManager::instance()->IsAvailableInHomeScene = true;
    ASSERT_TRUE(opens());
    // Opening already asks the settings to start on the general tab, before Go is pressed.
    EXPECT_EQ(game->features.requestSettingTab, SETTING_TAB::SETTING_TAB_GENERAL);
    popup->object().find("Panel/Go")->component<Button>()->click();
    session.frames(60);
    EXPECT_FALSE(popup->object().isActive() || queue->HaveAnyPopup());
    EXPECT_FALSE(opens()) << "it has been shown";
}

TEST_F(SmallPopups, cellsOfRewardsAreUsedAgainByTheirOwnKind) {
    const auto popup = Put<PopupReceiveRewards>("Prefab/UI/PopupReceiveRewards");
    const Handle<SceneObject> first = popup->GetNormalRewardItem();
    // A cell is free as long as it is inactive. Without this line the next call could return the
    // same one.
    first->setActive(true);
    const Handle<SceneObject> second = popup->GetNormalRewardItem();
    second->setActive(true);
    EXPECT_NE(first, second);
    first->setActive(false);
    // The first cell is free again, but a reward of another kind must not take it.
    EXPECT_NE(popup->GetSkinRewardItem(), first);
    EXPECT_TRUE(popup->GetEmptyItem()->box()) << "the grid lays out boxes only";
    EXPECT_EQ(popup->GetNormalRewardItem(), first);
    // Two normal cells, one for skins and one empty; the normal cell used again adds none.
    EXPECT_EQ(popup->grid_rewards->childCount(), 4);
}

}  // namespace
}  // namespace QProject
