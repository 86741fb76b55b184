/*
 * Plays the card feature through the running game: tests grant cards, touch the widgets a player
 * would touch, let game time pass, then check screens, levels and the saved JSON. One fixture
 * brings the player to the mission from which cards are granted; the derived one adds the narrated
 * lessons that lead from the map icon to an upgrade and on to a free box. Progress has to be set
 * before a grant, because earlier grants are dropped. Card data, tutorial queue and views are
 * reached through static accessors, so the order of steps within a test matters.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "core/loading/TransitionManager.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/CardFlows.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/UnlockCardView.h"
#include "meta/cards/UpgradeCardView.h"
#include "meta/cards/opening/BoxGacha3DController.h"
#include "meta/cards/opening/GachaItemCardUI.h"
#include "meta/cards/screens/CardInfoView.h"
#include "meta/cards/screens/CardUI.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankItemBox.h"
#include "tests/outside/Outside.h"
#include "tests/ui/Widgets.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

class CardsOnMap : public Outside {
protected:
    using Owned = CardSystemController;

    void SetUp() override {
        Start();
        Wait(4);  // the intro leaves
        Game().isShowFirstPlay = false;
    }
    // Opens two separate gates: completed mission {1, 12} lets GetNewCard take effect, and the
    // cleared raid preference lets the map icon appear. The wait gives the icon time to react.
    // Call it before granting cards, or the grants leave nothing behind.
    void ReachCards() {
        User().BattleCompletedVal().Init({1, 12});
        Stored<bool>("first_time_open_raid_boss").Set(false);
        Wait(1);
    }
    // A failed ASSERT returns from this helper alone, not from the test that called it. Callers
    // that can't go on after a missed tap wrap the call in ASSERT_NO_FATAL_FAILURE.
    void Touch(const Handle<SceneObject>& widget, float seconds = 1) {
        ASSERT_TRUE(canvases().tap(widget)) << widget->name();
        Wait(seconds);
    }
    // Inactive objects are included because the icon is switched off until the raids are reached,
    // and a test looks at it in that state.
    static SceneObject& Icon() { return world().first<CardSystemFlow>(Include::Inactive)->object(); }
    static std::string Saved() { return PlayerPrefs::GetString("dic_active_card"); }
};

TEST_F(CardsOnMap, nothingIsGrantedBeforeTheirMissionAndTheIconWaitsForTheRaids) {
    // One mission short of the threshold: the grant below must leave the dictionary empty, while
    // the same call succeeds at {1, 12}.
    User().BattleCompletedVal().Init({1, 11});
    Owned::GetNewCard(1, 3);
    EXPECT_TRUE(Owned::DicActiveCard().empty());
    User().BattleCompletedVal().Init({1, 12});
    Wait(1);
    EXPECT_TRUE(Owned::IsRGBAAtlasLoaded());
    EXPECT_FALSE(Icon().isActiveSelf());
    Owned::GetNewCard(1, 3);
    Owned::GetNewCard(1, 2);
    // The two grants add up in one entry, 3 + 2 = 5 copies, and the level stays 1: copies alone
    // don't raise it.
    EXPECT_EQ(Saved(), R"({"1":{"NewOpen":true,"NewSelect":true,"Level":1,"Quantity":5}})");
    EXPECT_NEAR(Owned::CardPowerBonusPercent(), 0.002, 1e-6);
    Owned::SetDicActiveCard({{2, {false, false, 5, 0}}});  // 6% more damage
    EXPECT_NEAR(GunSystem::Instance()->powerCalculate().GetAllCardsPowerPerOne(), 0.06, 1e-6);
    ReachCards();
    EXPECT_TRUE(Icon().isActiveSelf());
}

TEST_F(CardsOnMap, oneCardAndThenAllAreUpgradedByTouch) {
    ReachCards();
    Owned::GetNewCard(1, 2);
    Owned::GetNewCard(7, 10);  // its levels cost 2, 3, 4 and 5
    Touch(Icon(), 3);
    const Handle<CardInfoView> screen = CardInfoView::Instance();
    ASSERT_EQ(screen->OwnedCards().size(), 2);
    EXPECT_EQ(screen->LockedCards().last()->txtMissionUnlock->text(), "Mission 60");
    // Selecting the second card and then the first shows that the description follows the
    // selection. It also leaves card 1 selected, which is the one btnUpgrade acts on below.
    Touch(screen->OwnedCards()[1]->object());
    EXPECT_EQ(screen->txtDesc->text(), "Each strike that you dodge heals 4 health.");
    Touch(screen->OwnedCards()[0]->object());

    Touch(screen->btnUpgrade->object(), 0.1f);
    UpgradeCardView::Instance()->OnCloseClick();  // too early
    // The popup has to survive the early close, as its exit button is touched further down. Card 1
    // has spent both copies on level 2, and being selected has cleared its NewSelect mark.
    Wait(1);
    EXPECT_NE(Saved().find(R"("1":{"NewOpen":true,"NewSelect":false,"Level":2,"Quantity":0})"),
              std::string::npos);
    Touch(UpgradeCardView::Instance()->btnExit->object());
    EXPECT_EQ(screen->SelectedCard->txtQuantity->text(), "0/5");

    // Card 7 pays 2 + 3 + 4 = 9 of its 10 copies and stops at level 4 with 1 left, since the next
    // level costs 5. Card 1 stands at 0/5, so nothing more can be upgraded and the button must
    // disappear at the end.
    Touch(screen->btnUpgradeAll->object(), 2);
    EXPECT_NE(Saved().find(R"("Level":4,"Quantity":1)"), std::string::npos);
    Touch(UpgradeCardView::Instance()->btnExit->object());
    EXPECT_FALSE(UpgradeCardView::Instance());
    EXPECT_FALSE(GUIManager::BlockBack());
    EXPECT_FALSE(screen->btnUpgradeAll->object().isActive());
}

/// With the tutorials on, and those of all other features behind the player.
class CardLessons : public CardsOnMap {
protected:
    void SetUp() override {
        CardsOnMap::SetUp();
        User().countLastDayGift = DailyBonusManager::Instance().dayGetRealTime;  // or its gift comes first
        GrowthFundSystem::isShowPopUp_GrowthFund = true;
        Tutorials::areOn() = true;
        // Skipping stays on while the cards are reached, so that a lesson set off by this progress
        // is out of the way before a test begins. It goes off last, leaving later lessons live.
        QuickTutorial::SkipTutorial = true;
        ReachCards();
        Wait(4);
        QuickTutorial::SkipTutorial = false;
    }
    // Waits for the narrator and touches him until he leaves. Three touches are the limit, so a
    // narrator who stays can't hang the test; the log is printed if he doesn't come at all.
    void Listen() {
        Wait(3);
        ASSERT_TRUE(QuickTutorial::IsNarratorShown()) << QuickTutorial::Log();
        for (int touch = 0; touch < 3 && QuickTutorial::IsNarratorShown(); ++touch)
            Touch(QuickTutorial::Instance()->npc);
        Wait(1);
    }
    /// Only its picture shows through the tutorial's mask.
    void TouchPoint(SceneObject& point) {
        const Vector3 place = point.component<ControlPointMap2DCtrl>()->pic->object().position();
        input().injectTouch(canvases().toScreen({place.x, place.y}));
        input().injectLift(0, 1);
        Wait(3);
    }
    // Starts on the map and ends there. Two copies are exactly the price of level 2, so the lesson
    // has one upgrade to offer. The narrator speaks twice, before the icon is touched and again in
    // the card screen.
    void UpgradeAndGoBack() {
        Owned::GetNewCard(1, 2);
        ASSERT_NO_FATAL_FAILURE(Listen());
        TouchPoint(Icon());
        ASSERT_NO_FATAL_FAILURE(Listen());
        ASSERT_NO_FATAL_FAILURE(Touch(CardInfoView::Instance()->btnUpgrade->object(), 2));
        ASSERT_NO_FATAL_FAILURE(Touch(UpgradeCardView::Instance()->btnExit->object(), 2));
        EXPECT_EQ(Owned::GetCardInfoByID(1).Level, 2);
        ASSERT_NO_FATAL_FAILURE(Touch(TopPersistentHUD::Instance()->backBtn->object()));
    }
    // Must be called from the map. The first touch opens the shop, and the second takes the free
    // button of the first box in its list.
    void GoToFirstBox() {
        TouchPoint(world().first<GachaCardBoxFlow>()->object());
        Touch(ShopBankView::Instance()->Lst_ShopBankItemBox().first()->FreeButton()->object(), 3);
    }
    // A finished lesson leaves the queue empty and the shop's list scrollable. The shop view must
    // still exist, because its scroll view is read here.
    static void ExpectOver() {
        EXPECT_TRUE(QuickTutorial::currentStream().empty()) << QuickTutorial::Log();
        EXPECT_TRUE(ShopBankView::Instance()->Rect_ScrollView()->isEnabled());
    }
};

TEST_F(CardLessons, leadFromTheIconThroughAnUpgradeToABox) {
    ASSERT_NO_FATAL_FAILURE(UpgradeAndGoBack());
    ASSERT_NO_FATAL_FAILURE(Listen());
    ASSERT_NO_FATAL_FAILURE(GoToFirstBox());
    EXPECT_TRUE(PopUpBoxGacha::Instance());
    ExpectOver();
}

TEST_F(CardLessons, goOnWhenAQuickTouchHasLedAwayFromTheMap) {
    ASSERT_NO_FATAL_FAILURE(UpgradeAndGoBack());
    // Another screen opens just as the lesson is due to continue on the map. The narrator speaks
    // there too, but the back key must stay free or the player couldn't return to the map and its
    // box.
    GUIManager::ShowView("Screen_DailyQuestView");
    ASSERT_NO_FATAL_FAILURE(Listen());
    EXPECT_FALSE(QuickTutorial::HoldsBackKey());
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(3);
    ASSERT_NO_FATAL_FAILURE(GoToFirstBox());
    ExpectOver();
}

/// Or it would wait for ever for an upgrade that nobody can begin.
TEST_F(CardLessons, waitForTheNextVisitWhenTheCardsAreClosedBeforeTheirTurn) {
    QuickTutorial::SkipTutorial = true;  // the icon's
    Owned::GetNewCard(1, 2);
    Wait(3);
    QuickTutorial::SkipTutorial = false;
    GUIManager::ShowView("Screen_CardInfoView");
    // A half-visible fade stands for a transition still under way. While it lasts the lesson
    // doesn't enter the queue, which gives the test time to close the screen before the lesson's
    // turn.
    const Handle<Image> fade = TransitionManager::Instance()->fadingTexture;
    fade->setAlpha(0.5f);
    Wait(1);
    ASSERT_FALSE(CardInfoView::FirstShow);
    ASSERT_TRUE(QuickTutorial::currentStream().empty());
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(1);
    fade->setAlpha(0);
    Wait(2);
    // FirstShow is true again, so the lesson is kept for another visit instead of counting as
    // seen.
    EXPECT_TRUE(CardInfoView::FirstShow);
    EXPECT_TRUE(QuickTutorial::currentStream().empty()) << QuickTutorial::Log();

    // Now the screen is closed and reopened under the same fade, so a visit is already running
    // when the fade ends. The two copies are still unspent, and the upgrade can be carried out.
    GUIManager::ShowView("Screen_CardInfoView");
    fade->setAlpha(0.5f);
    Wait(1);
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(1);
    GUIManager::ShowView("Screen_CardInfoView");
    fade->setAlpha(0);
    Wait(1);
    ASSERT_NO_FATAL_FAILURE(Listen());  // the next visit may have begun before its turn
    ASSERT_NO_FATAL_FAILURE(Touch(CardInfoView::Instance()->btnUpgrade->object(), 2));
    EXPECT_TRUE(UpgradeCardView::Instance());
}

TEST_F(CardLessons, openAFreeBox) {
    // Starts the box lesson directly, without the upgrade before it. No card is granted in this
    // test, so the ones found at the end come from the opened box.
    world().first<GachaCardBoxFlow>()->RunTutorial();
    ASSERT_NO_FATAL_FAILURE(Listen());
    ASSERT_NO_FATAL_FAILURE(GoToFirstBox());
    Touch(PopUpBoxGacha::Instance()->btnOpen->object(), 3);
    EXPECT_FALSE(Owned::DicActiveCard().empty());
    ExpectOver();
}

TEST_F(CardLessons, showTheFirstBoxOnTheNextVisitWhenTheShopIsLeftAtOnce) {
    constexpr int kOneSecond = 60;
    // Leaves the shop after 0, 1, 2 up to 59 frames, so that the exit falls on different moments
    // of the lesson's start.
    for (int frames = 0; frames < kOneSecond; ++frames) {
        bool isShown = false;
        const Steps lesson = GachaCardBoxFlow::ShowFirstBox(Steps().call([&] { isShown = true; }));
        QuickTutorial::Push(lesson, TutorialPriority::Default);
        TopPersistentHUD::Instance()->AddMoreClickGold();
        session->frames(frames);
        GUIManager::BackHandle(ViewLayerType::Main);
        Wait(5);
        // Leaving early must empty the queue without running the lesson's last step. The second
        // visit then has to complete it with no new Push.
        EXPECT_TRUE(QuickTutorial::currentStream().empty()) << frames;
        EXPECT_FALSE(isShown) << frames;
        TopPersistentHUD::Instance()->AddMoreClickGold();
        Wait(2);
        Touch(ShopBankView::Instance()->Lst_ShopBankItemBox().first()->FreeButton()->object(), 3);
        EXPECT_TRUE(isShown) << frames;
        // The first call closes the box popup and the second leaves the shop, so the next round
        // starts from the map.
        GUIManager::BackHandle(ViewLayerType::Topmost);
        Wait(1);
        GUIManager::BackHandle(ViewLayerType::Main);
        Wait(1);
        // EXPECT failures don't stop the loop, and later rounds would start from a disturbed
        // state.
        if (HasFailure()) break;
    }
}

TEST_F(CardsOnMap, noLevelIsGivenForNothing) {
    ReachCards();
    // One copy is short of the two that level 2 costs, so opening the upgrade popup must change
    // nothing.
    Owned::GetNewCard(1, 1);
    GuiManager::ShowUpgradeCardView(1);
    Wait(1);
    EXPECT_EQ(Owned::GetCardInfoByID(1).Level, 1);
    const Shared<ConfigCardRecord> card = Tables().ConfigCard()->GetConfigById(1);
    // With an unknown calculation name no price can be worked out, and the card must stay at level
    // 1 instead of rising free of charge.
    card->configRarity->calculationCardUpgrade = "Misspelt";
    EXPECT_EQ(Owned::Upgraded(card, true).Level, 1);
}

/// As the backup's answer does when it comes late.
TEST_F(CardsOnMap, theirPopupsCanBeLeftAfterAnotherHasCoveredThem) {
    ReachCards();
    const auto row = [](int id) { return Tables().ConfigCard()->GetConfigById(id); };
    // Generic because the popups are of two view types. A missing popup gives an empty handle, so
    // the checks below can test for absence without dereferencing null.
    const auto exitOf = [](auto popup) -> Handle<SceneObject> {
        return popup ? popup->btnExit->object() : Handle<SceneObject>();
    };
    const struct {
        const char* name;
        std::function<void()> open;
        std::function<Handle<SceneObject>()> exit;
    } popups[] = {
        {"one", [&] { GuiManager::ShowUpgradeCardView(row(1)); },
         [&] { return exitOf(UpgradeCardView::Instance()); }},
        {"all",
         [&] {
             GuiManager::ShowUpgradeCardView(List<Shared<ConfigCardRecord>>{row(1), row(7)});
         },
         [&] { return exitOf(UpgradeCardView::Instance()); }},
        {"new", [&] { GuiManager::ShowUnlockCardView(row(22)); },
         [&] { return exitOf(UnlockCardView::Instance()); }},
    };
    for (const auto& [name, open, exit] : popups) {
        // Covers the popup once just after it opens, when a close is still too early, and once
        // after it has had time to settle.
        for (const float coveredAfter : {0.1f, 3.0f}) {
            // Granted anew in each round, because the upgrade popups spend copies.
            Owned::GetNewCard(1, 9);
            Owned::GetNewCard(7, 9);
            open();
            Wait(coveredAfter);
            GUIManager::ShowView("Popup_SettingView");
            Wait(3);
            EXPECT_FALSE(exit()) << name;
            GUIManager::BackHandle(ViewLayerType::Topmost);
            Wait(1);
            // The exit is looked up afresh each time, since it is gone while the settings cover
            // the popup. It must return and then really close it.
            ASSERT_TRUE(exit()) << name;
            Touch(exit());
            ASSERT_FALSE(exit()) << name << ", covered after " << coveredAfter;
        }
    }
}

TEST_F(CardsOnMap, newCardsArePresentedOneAfterTheOther) {
    ReachCards();
    const auto cards = Tables().ConfigCard();
    bool isOver = false;
    // The second card is opened from the first one's closing callback, so isOver turns true only
    // after both have been dismissed.
    GuiManager::ShowUnlockCardView(cards->GetConfigById(22), [&] {
        GuiManager::ShowUnlockCardView(cards->GetConfigById(29), [&] { isOver = true; });
    });
    for (const int id : {22, 29}) {
        Wait(2.5f);
        ASSERT_TRUE(UnlockCardView::Instance());
        // The description tells which card is on show, so a wrong order or a repeated card fails
        // here.
        EXPECT_EQ(UnlockCardView::Instance()->txtDesc->text(), ConfigCard::GetDesc(id, 1));
        Touch(UnlockCardView::Instance()->btnExit->object(), 0.1f);
    }
    EXPECT_TRUE(isOver);
}

TEST_F(CardsOnMap, anOpenedPackShowsItsFirstCardByItself) {
    ReachCards();
    Owned::GetNewCard(8, 1);
    const auto cell =
        world().copy(load<SceneObject>("Prefab/UI/Cards/GachaItemCard"))->component<GachaItemCardUI>();
    // The same card is shown twice: the first pass finds it new, the second no longer does. The
    // passes also differ in box type.
    for (const bool isNew : {true, false}) {
        cell->Init({8, CardRarity::Legendary, 3, "928008", "Bad Thoughts"});
        EXPECT_EQ(cell->showTagNew, isNew);
        BoxGacha3DController& stage = *BoxGacha3DController::Instance();
        BoxItemData box;
        box.boxType = isNew ? BoxType::CARD_TYPE : BoxType::MEGA;
        stage.Play(box);
        stage.OpenBox();
        stage.SetCard(0, *cell);
        // Nothing plays right after SetCard. The card must start within 1.5 seconds with no
        // further call.
        EXPECT_FALSE(stage.IsCardPlaying());
        Wait(1.5f);
        EXPECT_TRUE(stage.IsCardPlaying());
        stage.EndCardAnim();
        Wait(0.1f);
        EXPECT_FALSE(stage.IsCardPlaying());
        // Winds the stage down completely, because the second pass plays on the same instance.
        stage.ShowAllCard();
        stage.EndBoxAnim();
        stage.Hide();
    }
}

}  // namespace

}  // namespace QProject
