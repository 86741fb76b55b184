/*
 * Drives the head-shot popup through the real view manager, once for its drawing and once for its
 * closing. A test writes tier and points straight into the shared pass record, shows the view,
 * waits for it to settle and then reads widths, text and child count from the popup found in the
 * scene. SetUp resets that record and lets CheckDataEvent begin a season, since the record is
 * static.
 */
#include "config/passes/ConfigSeasonPass.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/passes/PopupHeadShotMaster.h"
#include "tests/passes/PassGame.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

constexpr const char* kHeadShotPopup = "Popup_HeadShotMasterView";

class HeadShotPopup : public PassGame {
protected:
    void SetUp() override {
        PassGame::SetUp();
        PassSystem::HeadShotMasterData() = {};
        PassSystem::HeadShotMasterData().CheckDataEvent();
    }
};

TEST_F(HeadShotPopup, showsTheWayToTheNextTier) {
    const auto tiers = Tables().configHeadShotMaster();
    const int last = tiers->GetConfigHighestTier()->level;
    struct Case {
        int tier;
        float share;  ///< of the points to the next one
        float line;
    };
    // The line gives 120 to the first tier and 250 to each later one: half of the first is 60,
    // tier 3 is 120 + 2 * 250 = 620.
    for (const auto& [tier, share, line] :
         {Case{0, 0, 0}, Case{0, 0.5f, 60}, Case{3, 0, 620}, Case{last, 0, 120 + 250 * float(last - 1)}}) {
        UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
        pass.passTier = tier;
        const auto next = tiers->GetConfigByTier(tier + 1);
        // Past the last tier there is no next record, so the points are 0 and the tier bar is
        // expected full at 446.
        pass.currentEXP = next ? int(share * float(next->exp)) : 0;
        GUIManager::ShowView(kHeadShotPopup);
        Wait(0.5f);
        const auto popup = world().first<PopupHeadShotMaster>();
        EXPECT_NEAR(popup->imgLineProgress->size().x, line, 0.5f) << tier;
        EXPECT_NEAR(popup->imgTierProgress->size().x, next ? 446 * share : 446, 0.5f) << tier;
        EXPECT_EQ(popup->txtTier->text(), std::to_string(next ? next->level : last));
        EXPECT_EQ(popup->transItemRoot->object().childCount(), tiers->count());
        for (int press = 0; press < 2; ++press) popup->OnExitBtnClick();
        Wait(0.5f);
        EXPECT_FALSE(GUIManager::IsLastestView(kHeadShotPopup));
    }
}

TEST_F(HeadShotPopup, closesWithItsSeason) {
    GUIManager::ShowView(kHeadShotPopup);
    Wait(0.5f);
    EXPECT_TRUE(GUIManager::IsLastestView(kHeadShotPopup));
    // No button is pressed here: running out of time has to close the view by itself.
    PassSystem::SetRemainTime(EventID::BATTLEPASS_HEADSHOT_MASTER, 0);
    Wait(0.1f);
    EXPECT_FALSE(GUIManager::IsLastestView(kHeadShotPopup));
}

}  // namespace
