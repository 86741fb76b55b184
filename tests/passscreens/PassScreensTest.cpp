/*
 * Plays the pass screens as a player would: opens them, touches their buttons, and checks gold,
 * cash, tiers and the view that is open. The fixture puts the raid and season passes in the middle
 * of their seasons, and a test sets the tier or EXP that it needs before it opens a screen. After
 * a touch the game runs on for a while, so that views can open, close or draw anew. The lessons
 * build on the same fixture and follow the guided introduction from the map to the first claim,
 * once for each pass that has one.
 */
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/passes/ConfigTowerPass.h"
#include "config/passes/PassTables.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/util/QUtil.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/services/LocalServices.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/competition/screens/UltimateStreakPlayer.h"
#include "meta/passes/competition/screens/UltimateStreakStepItem.h"
#include "meta/passes/competition/screens/UltimateStreakView.h"
#include "meta/passes/screens/PassLastReward.h"
#include "meta/passes/screens/PassPopups.h"
#include "meta/passes/screens/PassTrack.h"
#include "meta/passes/screens/PurchasePassview.h"
#include "meta/passes/screens/RaidPassRewardUI.h"
#include "meta/passes/screens/RaidPassView.h"
#include "meta/passes/screens/SeasonPassView.h"
#include "meta/passes/screens/TowerPassPanel.h"
#include "meta/passes/screens/TowerPassView.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "net/commands/ServerCommands.h"
#include "tests/passes/PassGame.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace {

using namespace QProject;

constexpr EventID kSeason = EventID::BATTLEPASS_SEASONPASS;

/// Passes in the middle of their seasons, and a store that sells at once.
class PassScreens : public PassGame {
protected:
    void SetUp() override {
        PassGame::SetUp();
        // Each purchase is confirmed at once, so that the tests can go on to what follows it.
        localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
        QueryEventResponse reply;
        // The raid pass began a day ago and lasts 7 days, so 6 are left. The reply carries its
        // start as text, so the date is written out.
        reply.startTime = ServerConfigManager::Now().addDays(-1).write("yyyy/MM/dd HH:mm:ss");
        reply.durationDays = 7;
        reply.intervalDays = 3;
        Raid().CheckDataEvent(reply);
        Season().configName = "SeasonPassEarly";
        Season().seasonId = 1;
        Season().ClearClaimedRewards(20);
        // The season's number is set before its skins are looked up, since they depend on it.
        Season().InitSkinReward();
        SeasonHasLeft(0.6);
        Wait(1);  // the cards' pictures open
    }
    /// Of ten days.
    static void SeasonHasLeft(double share) {
        // A share of 0.6 leaves 6 of the 10 days. The start is not moved back to match, so the
        // share left has to be judged by the duration and the end.
        constexpr int kDays = 10;
        Season().startTimeInTick = Now() - 1;
        Season().endTimeInTick = Now() + std::int64_t(share * double(kDays * Span::kPerDay));
        Season().durationInMinutes = int(kDays * Span::kPerDay / Span::kPerMinute);
        // Marks the season as checked already, so that the times set here stay, and then has the
        // remaining time worked out from them.
        UserSeasonPassData::done_CheckDataEvent() = true;
        PassSystem::RecalculateRemainingTime(kSeason);
    }
    static UserRaidPassData& Raid() { return PassSystem::RaidPassData(); }
    static UserSeasonPassData& Season() { return PassSystem::SeasonPassData(); }

    template <class Screen>
    Screen& Open(const char* shell, Parameters parameters = {}) {
        GUIManager::ShowView(shell, std::move(parameters));
        // The screen has to be there after this second, because the result is dereferenced.
        Wait(1);
        return *world().first<Screen>();
    }
    using Outside::Touch;
    /// The store's confirmation is read and closed.
    void Buy(const Handle<SceneObject>& button) {
        Touch(button);
        // Taking the message also proves that the purchase went through. The wait lets the message
        // close before the next touch.
        EXPECT_EQ(TakeMessage(), QUtil::GetString(5636));
        Wait(0.5f);
    }
    /// The button inside of that screen.
    void Touch(const View& screen, std::string_view name) { Touch(screen.object().findDeep(name)); }
    // Tiers and rewards are counted from 1 here and from 0 in the track: tier 4, reward 1 is
    // rewards[3]->rewards[0]. Reward 1 is the free one, and reward 2 needs the pass.
    static RewardPassElement& Cell(const PassTrack& track, int tier, int reward) {
        return *track.rewards[tier - 1]->rewards[reward - 1];
    }
    // Goes through the button, not the handler, so that a covered button shows up as well.
    // Afterwards the reward must not be open to a second claim.
    void Claim(const PassTrack& track, int tier, int reward) {
        Touch(Cell(track, tier, reward).BtnClaim->object());
        EXPECT_FALSE(Cell(track, tier, reward).CanClaim());
    }
};

TEST_F(PassScreens, theRaidPassPaysEachFreeRewardOnceAndOffersTheOthers) {
    Raid().passTier = 3;
    const RaidPassView& screen = Open<RaidPassView>("Screen_RaidPassView");
    const std::int64_t cash = User().GameMoney();
    Claim(*screen.track, 1, 1);
    // Calls the handler directly, past a button that is no longer active. The cash below has to
    // grow by Value1 once, not twice.
    screen.track->rewards[0]->OnButtonClaimReward(1);  // the finger was too quick
    EXPECT_EQ(User().GameMoney(), cash + Tables().configRaidPass()->records[0]->Value1);
    // Tier 1 is reached but its second reward needs the pass; tier 4 is free but not reached yet.
    EXPECT_FALSE(Cell(*screen.track, 1, 2).CanClaim());
    EXPECT_FALSE(Cell(*screen.track, 4, 1).CanClaim());
    Claim(*screen.track, 3, 1);  // a tier that offers the pass
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_PurchasePassView"));
}

TEST_F(PassScreens, theNextTierIsBoughtWithGold) {
    Raid().passTier = 3;
    const RaidPassView& screen = Open<RaidPassView>("Screen_RaidPassView");
    const auto next = screen.track->rewards[3].as<RaidPassRewardUI>();
    const int price = Tables().configRaidPass()->records[3]->tierCost;
    EXPECT_EQ(next->txt_TierPrice->text(), std::to_string(price));
    // One gold short of the price: the tier must stay at 3, and the player is offered gold
    // instead.
    User().payMoney = price - 1;
    Touch(next->groupBuyNextTier);
    QMessageBox::instance()->OnBtnYes();
    Wait(1);
    EXPECT_EQ(Raid().passTier, 3);
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_QuickBuyResourceView"));
    GUIManager::BackHandle(ViewLayerType::Topmost);
    Wait(1);
    // The element fetched earlier may belong to the old drawing, so it is looked up again before
    // it is touched.
    const auto now = screen.track->rewards[3].as<RaidPassRewardUI>();  // the screen has drawn anew
    // Enough for two tiers, so that the second press is refused for itself and not for want of
    // gold: 2 * price + 10 less one price leaves price + 10.
    User().payMoney = 2 * price + 10;
    Touch(now->groupBuyNextTier);
    QMessageBox::instance()->OnBtnYes();
    now->BuyTier();  // a second press
    EXPECT_EQ(User().payMoney, price + 10);
    EXPECT_EQ(Raid().passTier, 4);
    EXPECT_TRUE(Cell(*screen.track, 4, 1).CanClaim());
}

TEST_F(PassScreens, theBoughtRaidPassOpensItsRewards) {
    Raid().passTier = 3;
    const RaidPassView& screen = Open<RaidPassView>("Screen_RaidPassView");
    Touch(screen, "Get");
    const PurchasePassview& sale = *world().first<PurchasePassview>();
    EXPECT_EQ(sale.pass_Premium_Plus->txt_realPrice->text(), "$9.99");
    Buy(sale.pass_Premium_Plus->object().find("Buy"));
    EXPECT_TRUE(Raid().HasPremiumPlus());
    // The larger pass brings 5 tiers at once: 3 + 5 = 8.
    EXPECT_EQ(Raid().passTier, 8);
    // The sale has closed by itself and the pass screen is in front again, which the checks below
    // rely on.
    ASSERT_TRUE(GUIManager::IsCurrentView("Screen_RaidPassView"));
    EXPECT_TRUE(screen.go_GroupUnlock->isActive());
    EXPECT_FALSE(Cell(*screen.track, 1, 2).CanClaim());  // it only tells what the pass brings
    const std::int64_t gold = User().payMoney;
    Claim(*screen.track, 3, 2);
    EXPECT_EQ(User().payMoney, gold + Tables().configRaidPass()->records[2]->Value2);
}

TEST_F(PassScreens, theLargerRaidPassPromisesNoMoreTiersThanAreLeft) {
    const int last = Tables().configRaidPass()->GetConfigHighestTier()->level;
    struct {
        int left;
        // The promise is the smaller of 5 and the tiers that are left: 7 left give 5, 2 left give
        // 2.
        const char* promise;
    } const cases[] = {{7, "Tiers at once: 5"}, {2, "Tiers at once: 2"}, {0, "Tiers at once: 0"}};
    for (const auto& [left, promise] : cases) {
        Raid().passTier = last - left;
        Touch(Open<RaidPassView>("Screen_RaidPassView"), "Get");
        const PurchasePassview& sale = *world().first<PurchasePassview>();
        EXPECT_EQ(sale.pass_Premium_Plus->lst_TextBenefit.last()->text(), promise);
        // With no tiers left the larger pass cannot be bought, while the smaller one stays on
        // sale.
        EXPECT_EQ(sale.pass_Premium_Plus->btn_Buy->interactable, left > 0);
        EXPECT_TRUE(sale.pass_Premium->btn_Buy->interactable);
        EXPECT_FALSE(sale.txt_remaining_time->text().empty());
    }
    // The last case left the player at the highest tier, so this button is off and the touch must
    // buy nothing.
    Touch(world().first<PurchasePassview>()->pass_Premium_Plus->btn_Buy->object());
    EXPECT_FALSE(Raid().HasPass());
}

TEST_F(PassScreens, theRaidPassIsNoLongerOnSaleWhenItsSeasonEnds) {
    Raid().passTier = 3;
    Touch(Open<RaidPassView>("Screen_RaidPassView"), "Get");
    // Two seconds are left: after one the sale is still open, after three it has to be gone.
    PassSystem::SetRemainTime(EventID::BATTLEPASS_RAIDBOSS, 2 * Span::kPerSecond);
    Wait(1);
    EXPECT_TRUE(GUIManager::IsLastestView("Screen_PurchasePassView"));
    Wait(2);
    EXPECT_FALSE(GUIManager::IsLastestView("Screen_PurchasePassView"));
}

TEST_F(PassScreens, theLastRewardRepeatsWhileThereIsEXP) {
    Raid().passTier = 25;
    Raid().currentEXP = 2;
    const RaidPassView& screen = Open<RaidPassView>("Screen_RaidPassView");
    // The last reward stands at the far end of the track, so it is scrolled into view before it is
    // touched.
    screen.track->scrollView->setHorizontalPosition(1);
    Wait(0.1f);
    const std::int64_t gold = User().payMoney;
    // A claim costs 1 EXP and there are 2, so the third press must pay nothing. That leaves a gain
    // of twice the reward, a count of 2/20 and 0/1 EXP.
    for (int press = 0; press < 3; ++press) Touch(screen.lastReward->btn_Claim->object());
    EXPECT_EQ(User().payMoney, gold + 2 * Tables().configdPassLoopReward()->GetConfigById(1)->Value);
    EXPECT_EQ(screen.lastReward->txt_LimitReward->text(), "2/20");
    EXPECT_EQ(screen.txt_CurrentEXP->text(), "0/1");
}

TEST_F(PassScreens, theRaidPassClosesWithItsSeason) {
    Open<RaidPassView>("Screen_RaidPassView");
    PassSystem::SetRemainTime(EventID::BATTLEPASS_RAIDBOSS, 0);
    Wait(1);
    // The player is not left on the screen of a pass that is over, but is taken back to the map.
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
}

TEST_F(PassScreens, theSeasonPassIsBoughtInItsPopupAndPays) {
    Season().passTier = 3;
    const SeasonPassView& screen = Open<SeasonPassView>("Screen_SeasonPassView");
    EXPECT_FALSE(Cell(*screen.track, 3, 2).CanClaim());
    Touch(screen, "Get");
    const PopupBuySeasonPass& popup = *world().first<PopupBuySeasonPass>();
    EXPECT_EQ(popup._txtPrice->text(), "$9.99");
    Buy(popup.object().findDeep("Buy"));
    EXPECT_TRUE(Season().HasPass());
    EXPECT_FALSE(world().first<PopupBuySeasonPass>());
    const std::int64_t gold = User().payMoney;
    Claim(*screen.track, 3, 2);
    // The list is counted from 0, so index 2 is tier 3, whose first premium reward has just been
    // claimed.
    EXPECT_EQ(User().payMoney, gold + Tables().configSeasonPass()->records[2]->listPremiumRewards[0].value);
}

TEST_F(PassScreens, aFullGoldChestEndsTheSeasonWhenThePlayerLikes) {
    Season().passPremium_Type = 1;
    Season().passTier = 20;
    // The chest is filled before the screen opens, because the popup is expected to come with the
    // opening.
    Season().goldChestLevel = Season().GoldChestTotalMilestone();
    Open<SeasonPassView>("Screen_SeasonPassView");
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_SeasonPassView"));
    // Going back closes just the popup. The season's screen stays, so the end of the season is
    // left to the player's own choice.
    GUIManager::BackHandle(ViewLayerType::Topmost);
    Wait(1);
    EXPECT_FALSE(GUIManager::IsLastestView("Popup_SeasonPassView"));
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_SeasonPassView"));
}

TEST_F(PassScreens, theSeasonsSkinPackIsReducedInTheSecondHalf) {
    // Exactly half counts as the second half: with 6 of 10 days left the full price stands, with 5
    // the reduced one.
    for (const auto& [share, price] : {std::pair{0.6, "$9.99"}, {0.5, "$7.99"}}) {
        SeasonHasLeft(share);
        PopupBuySeasonPassSkin& popup = Open<PopupBuySeasonPassSkin>("Popup_BuySeasonPassSkinView");
        EXPECT_EQ(popup._packContent->txt_realPrice->text(), price);
        popup.OnExitBtnClick();
        // A second press on the way out must not close the map beneath as well.
        popup.OnExitBtnClick();
        Wait(1);
        EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
    }
    // The pack belongs to the season after the last one finished. Its first gun is in the third
    // skin column, so owning that gun takes away the first note of a missing gun and leaves the
    // second.
    const auto skins = Tables().configSeasonPassSkinReward()->GetRecord(Season().lastSeasonId + 1);
    Game().guns.InventoryUpdate(PackGun(skins->picname3).GunRow()->idItem, 1, true);
    PopupBuySeasonPassSkin& popup = Open<PopupBuySeasonPassSkin>("Popup_BuySeasonPassSkinView");
    EXPECT_FALSE(popup._gun1Missing->object().isActive());
    EXPECT_TRUE(popup._gun2Missing->object().isActive());
    for (const char* skin : {"First", "Second"}) {
        for (const char* question : {"AskOwned", "AskWorn"}) {
            Touch(popup.object().findDeep(skin)->findDeep(question));
            EXPECT_TRUE(QMessageBox::isMessageBoxShowing());
            // The message is closed and given a second to go, so that it does not catch the next
            // touch. Four questions are asked in all, two for each skin.
            QMessageBox::Hide();
            Wait(1);
        }
    }
    Touch(popup, "Buy");
    EXPECT_TRUE(Season().isBoughtSkinPack);
    EXPECT_FALSE(world().first<PopupBuySeasonPassSkin>());
}

TEST_F(PassScreens, theDailyPassShowsWhatItsSeasonGives) {
    UserDailyPassData& pass = PassSystem::DailyPassData();
    // The check runs first, so that it cannot replace the values set after it.
    pass.CheckDataEvent();
    pass.passTier = 5;
    // The scale applies to the cash in the table: 20,000 * 1.5 = 30,000.
    pass.CashScale = 1.5f;
    // One past the last season with a setup of its own, so the skin comes from the loop's list.
    // Its first entry stands for gold, and 300 is what the cell of tier 5 shows.
    pass.seasonId = UserDailyPassData::FINAL_CUSTOM_SEASON() + 1;
    pass.CurrentLoopSeasonPremiumPassSkin = {"convertgold_300", "AK47_1", "AK47_2"};
    const QuestPassView& screen = Open<QuestPassView>("Screen_QuestPassView");
    EXPECT_EQ(Cell(*screen.track, 1, 1).itemDisplay->_amount->text(), "30,000");  // 20,000 in the table
    EXPECT_EQ(Cell(*screen.track, 5, 2).itemDisplay->_amount->text(), "300");
    // Claiming at this tier brings up the offer of the pass, whose button leads on to the sale.
    Claim(*screen.track, 3, 1);
    ASSERT_TRUE(GUIManager::IsLastestView("Popup_QuestPassRewardInfoView"));
    Touch(world().first<Popup_QuestPassRewardInfoView>()->object().findDeep("Buy"));
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_PurchasePassView"));
}

TEST_F(PassScreens, theTowerPassesAreSoldForEachPhase) {
    // The second phase begins with floor 51, so its cell 1 is floor 51, which is passed, and cell
    // 2 is floor 52, where the player stands and which pays nothing yet.
    PlayerPrefs::SetInt("current_tower", 52);
    TowerPassView& screen = Open<TowerPassView>("Screen_TowerPassView");
    const TowerPassPanel& higher = *screen.towerPassPanel[1];
    const std::int64_t cash = User().GameMoney();
    Claim(higher, 1, 1);
    const auto floor = Tables().ConfigTowerPass()->GetConfigAtLevel(51);
    EXPECT_EQ(User().GameMoney(), cash + floor->Value1);
    EXPECT_FALSE(Cell(higher, 1, 2).CanClaim());
    EXPECT_FALSE(Cell(higher, 2, 1).CanClaim());  // the player stands on it

    Buy(screen.object().findDeep("Get2"));
    // The phases are sold apart: buying the second must leave the first locked.
    EXPECT_TRUE(TowerPassController::Unlock2StarsPhase2());
    EXPECT_FALSE(TowerPassController::Unlock2Stars());
    Claim(higher, 1, 2);
    // Both rewards of floor 51 have been paid by now, the free one before the purchase and the
    // other after it.
    EXPECT_EQ(User().GameMoney(), cash + floor->Value1 + floor->Value2);
    Touch(screen, "Tab1");
    EXPECT_EQ(screen.txtPrice[0]->text(), "$4.99");
    // The first phase ends with floor 50. It lies below the player's floor, so its free reward is
    // open without a purchase.
    EXPECT_TRUE(Cell(*screen.towerPassPanel[0], 50, 1).CanClaim());
}

/// A pass that introduces itself: from its icon on the map, by a button of that icon's screen.
struct Lesson {
    // The setting that marks this pass as new. The fixture sets it to 0 with the others, and the
    // test sets it to 1 for the pass under test.
    const char* flag;
    const char* icon;
    const char* banner;
    // These two are functions and not handles, because the screens do not exist yet when the list
    // of lessons is made.
    Handle<SceneObject> (*passButton)();
    Handle<PassTrack> (*track)();
};

/// The screen's button that leads to the pass; none while it is closed.
template <class Screen, Handle<SceneObject> Screen::*Group>
Handle<SceneObject> PassButton() {
    // Null means not yet, and the caller asks again on the next frame. The search takes in
    // inactive buttons, so a hidden one is found but cannot be tapped until it is shown.
    const Handle<Screen> screen = Screen::Instance();
    if (!screen) return nullptr;
    return (screen.get()->*Group)->template componentBelow<Button>(Include::Inactive)->object();
}

template <class Screen>
Handle<PassTrack> TiersOf() {
    const Handle<Screen> screen = Screen::Instance();
    if (!screen) return nullptr;
    // The tower screen has one track for each phase, so the current panel is taken. The choice is
    // made at compile time, since the screens do not share these members.
    if constexpr (std::is_same_v<Screen, TowerPassView>) {
        return screen->curPassPanel();
    } else {
        return screen->track;
    }
}

class PassLessons : public PassScreens, public testing::WithParamInterface<Lesson> {
protected:
    /// Knows all features but that pass.
    void SetUp() override {
        // Set before the base fixture starts the game, so that the first scene already sees these
        // settings.
        beforeScene = [] {
            // With 0 the feature counts as introduced, so that no other lesson comes in between.
            // The passes under test are in the list too, and the test opens one of them again.
            for (const char* feature : {"bank", "card_system", "elo", "est", "farm_mode", "gacha_card_box",
                                        "mail", "quest", "quest_pass", "raid_boss", "skincollection",
                                        "spinner", "supply_box", "tower_mode", "raid_pass", "tower_pass"})
                PlayerPrefs::SetInt(format("first_time_unlock_{0}", feature), 0);
            for (const char* other :
                 {"first_time_open_raid_boss", "first_time_open_tower_mode", "first_time_download_raid_boss",
                  "first_time_download_tower", "first_time_download_farm_mode", "first_time_get_free_skin"})
                PlayerPrefs::SetInt(other, 0);
            PlayerPrefs::SetInt("current_tower", 5);
            // The daily pass is switched on.
            Tables().configBattlePassIntro()->GetConfigByEventID(EventID::BATTLEPASS_DAILY)->MissionAppear =
                1;
        };
        PassScreens::SetUp();
        // Tier 1 has to be reached, because the lesson ends with a claim of its first reward.
        Raid().passTier = 2;
    }
    // Looks the widget up anew on each frame, since it may not exist yet or may still be covered,
    // and goes on once a tap has been taken. The failure below leaves this helper only, so the
    // test itself runs on after it.
    void TouchWhenShown(const std::function<Handle<SceneObject>()>& find) {
        for (int frame = 0; frame < 900; ++frame) {
            if (const auto widget = find(); widget && canvases().tap(widget)) return Wait(0.5f);
            session->frame();
        }
        FAIL() << "never shown; last " << QuickTutorial::Log();
    }
    /// Its picture, which is all that the lesson leaves free, until a screen opens.
    void TouchIcon(std::string_view function) {
        // Tries up to 20 times, half a second apart, and stops as soon as a screen has replaced
        // the map. One touch may come too early, while the lesson is still on its way.
        for (int tries = 0; tries < 20 && GUIManager::IsCurrentView("Screen_WorldMapView"); ++tries) {
            for (const auto& point : world().all<ControlPointMap2DCtrl>()) {
                if (point->funcName != function) continue;
                // The touch goes to the place of the picture on the screen, worked out again on
                // each try in case the map has moved.
                const Vector3 place = point->pic->object().position();
                input().injectTouch(canvases().toScreen({place.x, place.y}));
                input().injectLift(0, 1);
            }
            Wait(0.5f);
        }
    }
};

TEST_P(PassLessons, leadFromTheMapToTheFirstReward) {
    const Lesson& lesson = GetParam();
    Tutorials::areOn() = true;
    // Gives the daily pass a day to run, so that its lesson finds a pass that is open.
    PassSystem::SetRemainTime(EventID::BATTLEPASS_DAILY, Span::kPerDay);
    PlayerPrefs::SetInt(lesson.flag, 1);
    TouchWhenShown([&]() -> Handle<SceneObject> {
        const auto popup = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost);
        // Closes the banner of this pass alone; while another popup is on top, the search goes on.
        return popup && popup->TypeName() == lesson.banner ? popup->object().findDeep("Close") : nullptr;
    });
    while (!QuickTutorial::IsNarratorShown()) session->frame();
    // The narrator has to be touched twice before the icon on the map can be used.
    for (int touches = 0; touches < 2; ++touches)
        TouchWhenShown([] { return QuickTutorial::Instance()->npc; });
    TouchIcon(lesson.icon);
    TouchWhenShown(lesson.passButton);
    TouchWhenShown([&]() -> Handle<SceneObject> {
        const Handle<PassTrack> track = lesson.track();
        if (!track || track->scrollView->isEnabled()) return nullptr;  // it still moves
        return Cell(*track, 1, 1).BtnClaim->object();
    });
    // The touch that the lesson asks for is a real claim: the reward is taken afterwards.
    EXPECT_FALSE(Cell(*lesson.track(), 1, 1).CanClaim());
    Wait(1);
    // During the lesson the track is held still. That it scrolls again, and that no stream is
    // running, shows that the lesson has ended and let go of the screen.
    EXPECT_TRUE(lesson.track()->scrollView->isEnabled());
    EXPECT_TRUE(QuickTutorial::currentStream().empty());
}

INSTANTIATE_TEST_SUITE_P(
    Passes, PassLessons,
    testing::Values(Lesson{"first_time_unlock_raid_pass", "RaidBoss", "Popup_RaidPassBannerView",
                           PassButton<RaidBoss_QV2_View, &RaidBoss_QV2_View::go_GroupPass>,
                           TiersOf<RaidPassView>},
                    Lesson{"first_time_unlock_tower_pass", "TowerMode", "Popup_TowerPassBannerView",
                           PassButton<TowerInfoView, &TowerInfoView::groupTowerPass>, TiersOf<TowerPassView>},
                    Lesson{"first_time_unlock_quest_pass", "Quest", "Popup_QuestPassBannerView",
                           PassButton<DailyQuestPanel, &DailyQuestPanel::groupQuestPass>,
                           TiersOf<QuestPassView>}));

/// Each battle brings another map, and with it another screen.
TEST_F(PassScreens, theStreakPlaysTheStepThatWasWonSinceItsLastVisit) {
    constexpr EventID kStreak = EventID::ULTIMATE_STREAK;
    UserUltimateData& streak = PassSystem::ultimateStreakData();
    // The event counts as checked, so that the check does not replace the streak that is set up
    // here.
    PassSystem::Run(kStreak).done_CheckDataEvent = true;
    streak.JoinEvent();
    PassSystem::RecalculateRemainingTime(kStreak);
    streak.initplayer = true;  // an earlier screen has placed everybody
    streak.IncreaseStreak(true, 1, 41);
    GUIManager::ShowView("Screen_UltimateStreakView");
    Wait(0.1f);
    const UltimateStreakView& screen = *world().first<UltimateStreakView>();
    // The player's figure is attached to the step on which it stands, so its parent tells where it
    // is.
    const auto stands = [&](int step) {
        return screen.playerTemplate->object().isChildOf(screen.steps[step]->object());
    };
    EXPECT_TRUE(stands(0));
    // The figure starts at the step of the last visit and needs these seconds to move on to the
    // new one.
    Wait(4);
    EXPECT_TRUE(stands(1));
    // The step that was played is kept, so that the next visit starts from it.
    EXPECT_EQ(streak.shownStreak, 1);
}

}  // namespace
