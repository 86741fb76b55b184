/*
 * Checks after which battles the map shows a pass banner, and what the banner views do once they
 * are open. CountMission notes a battle, and CheckShowBanner decides by the pace in the intro
 * config and uses up that battle's chance. Counts, dates and purchases stay from one step of a
 * test to the next, so the steps can't be reordered. The last two tests open the views through
 * GUIManager instead and look at their contents and at the view beneath.
 */
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/PassTables.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "flow/battle/TowerInfoView.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/banners/BattlePassBannerManager.h"
#include "meta/passes/banners/PopupQuestPassBanner.h"
#include "meta/passes/banners/PopupTowerPassBanner.h"
#include "tests/passes/PassGame.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;
using Banners = BattlePassBannerManager;
using Tower = TowerPassController;

class PassBanners : public PassGame {
protected:
    // The three flags are written after the base has set up its game, so each test body begins
    // with the same values for them.
    void SetUp() override {
        PassGame::SetUp();
        PlayerPrefs::SetInt("first_time_unlock_raid_pass", 0);
        PlayerPrefs::SetInt("first_time_unlock_tower_pass", 0);
        PlayerPrefs::SetInt("first_time_unlock_quest_pass", 0);
    }
    // Changes the record in the loaded table itself, so a pace holds until the next call for the
    // same pass.
    static void SetPace(EventID pass, List<int> counts) {
        Tables().configBattlePassIntro()->GetConfigByEventID(pass)->PacingMission = std::move(counts);
    }
    /// The numbers of the battles after which the map showed a banner.
    static std::string Shown(EventID pass, int battles) {
        // The numbers start at 1 in each call, but the manager goes on counting from the call
        // before. The second check in each round has no new battle behind it and so must not show
        // a banner again.
        std::string shown;
        for (int battle = 1; battle <= battles; ++battle) {
            Banners::CountMission(pass);
            if (Banners::CheckShowBanner()) shown += toText(battle) + " ";
            EXPECT_FALSE(Banners::CheckShowBanner()) << "another visit without a battle";
        }
        return shown;
    }
};

TEST_F(PassBanners, comeAfterSoManyBattles) {
    // Two counts give one banner each, after battles 2 and 5, and nothing at 6.
    SetPace(EventID::BATTLEPASS_RAIDBOSS, {2, 5});
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 6), "2 5 ");
    // A single count repeats, so 3 shows a banner at 3 and at 6.
    SetPace(EventID::BATTLEPASS_RAIDBOSS, {3});
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 6), "3 6 ") << "battles 7 to 12";
    // -1 stands for a banner after each battle, and 0 below for none at all.
    SetPace(EventID::BATTLEPASS_RAIDBOSS, {-1});
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 2), "1 2 ");
    SetPace(EventID::BATTLEPASS_RAIDBOSS, {0});
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 2), "");
}

TEST_F(PassBanners, whoHasReachedTheLastTierSeesOneADay) {
    // This pace would show a banner after all three battles, so the lone "1 " comes from the daily
    // limit of the last tier.
    SetPace(EventID::BATTLEPASS_RAIDBOSS, {-1});
    PassSystem::RaidPassData().passTier = Tables().configRaidPass()->GetConfigHighestTier()->level;
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 3), "1 ");
    EXPECT_EQ(PlayerPrefs::GetString("milestone-raid-pass-showed"), "[1]");
    // Moving the stored date back by one day stands in for waiting until tomorrow.
    StoredRecord<std::optional<Date>>("raid_pass_max_milestone").Set(engine::clock().now().addDays(-1));
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 1), "1 ");
    PassSystem::BuyPass(PassPremiumType::Premium, EventID::BATTLEPASS_RAIDBOSS);
    // The date is cleared so that the daily limit can't be what holds the banner back. Only the
    // purchase is left as the reason.
    StoredRecord<std::optional<Date>>("raid_pass_max_milestone").Set({});
    EXPECT_EQ(Shown(EventID::BATTLEPASS_RAIDBOSS, 1), "");
}

TEST_F(PassBanners, theTowersOnesFollowItsPhases) {
    SetPace(EventID::BATTLEPASS_EXTREME, {-1});
    // The phase is read before the banner is shown, because showing it hands the turn to the other
    // phase.
    const auto next = [] {
        const int phase = Banners::GetPhaseBannerTowerPass();
        Shown(EventID::BATTLEPASS_EXTREME, 1);
        return phase;
    };
    PlayerPrefs::SetInt("current_tower", 30);
    EXPECT_EQ(next(), 1);
    PlayerPrefs::SetInt("current_tower", 60);
    const int first = next();
    // The phases are 1 and 2, so 3 - first is always the other one, whichever came first.
    EXPECT_EQ(next(), 3 - first) << "they take turns";
    // With both passes of phase 1 bought there is nothing left to offer in it, so phase 2 no
    // longer alternates.
    Tower::PurchaseTowerPass2Stars(1);
    Tower::PurchaseTowerPass3Stars(1);
    EXPECT_EQ(next(), 2);
    EXPECT_EQ(next(), 2);
    // Floor 30 opens phase 1 alone, and that is bought, so no phase is left and the answer is -1.
    PlayerPrefs::SetInt("current_tower", 30);
    EXPECT_EQ(next(), -1);
    PlayerPrefs::SetInt("current_tower", 60);
    Tower::PurchaseTowerPass2Stars(2);
    Tower::PurchaseTowerPass3Stars(2);
    EXPECT_EQ(Shown(EventID::BATTLEPASS_EXTREME, 1), "");
}

TEST_F(PassBanners, closeOnceAndTakeTheQueueWithThem) {
    GUIManager::ShowView("Screen_ShopBankView");
    // The phase has to be chosen before the view opens, as the view fills in its prices from it.
    PopupTowerPassBanner::DisplayPhase() = 2;
    GUIManager::ShowView("Popup_TowerPassBannerView");
    Wait(0.5f);
    const auto banner = PopupTowerPassBanner::Instance();
    EXPECT_EQ(banner->txtGoldExtremePass2S->text(), "720") << "24 floors with 30";
    // Something is put in the popup queue so that the test can see the closing banner clear it.
    PopupController::Instance()->Push([] {}, POPUP_NAME::GENERAL, PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
    // Two presses come before any frame has passed. If the second one closed a view as well, the
    // bank beneath would go too and would not be the latest view afterwards.
    for (int press = 0; press < 2; ++press) banner->OnButtonCloseClick();
    Wait(0.5f);
    EXPECT_FALSE(PopupController::Instance()->HavePopup(POPUP_NAME::GENERAL));
    EXPECT_TRUE(GUIManager::IsLastestView("Screen_ShopBankView"));
    EXPECT_FALSE(GUIManager::IsLastestView("Popup_TowerPassBannerView"));
}

TEST_F(PassBanners, theDailyPassShowsItsSeasonOnceItIsSwitchedOn) {
    // Gives the index of the first active format, or -1 if none is. Season 3 has index 2 and
    // season 4 index 3, so the index is the season less one.
    const auto shown = [](int season) {
        PassSystem::DailyPassData().seasonId = season;
        GUIManager::ShowView("Popup_QuestPassBannerView");
        const auto& formats = PopupQuestPassBanner::Instance()->formats;
        return formats.findIndex([](const auto& format) { return format->object().isActiveSelf(); });
    };
    PassSystem::DailyPassData().CheckDataEvent();
    EXPECT_EQ(shown(3), -1) << "it is switched off";
    // A day of remaining time is what switches the pass on here.
    PassSystem::SetRemainTime(EventID::BATTLEPASS_DAILY, Span::kPerDay);
    EXPECT_EQ(shown(3), 2);
    EXPECT_EQ(shown(4), 3);
}

}  // namespace
