/*
 * Plays the way a player takes through the live events: from the map's icon to the list of cards,
 * into an event, through the tutorial that introduces them and the popup that presents a lucky
 * wheel. LiveHub tests stay in one run of the game, while LiveIntro tests also restart it and need
 * what was stored. Many tests first turn back flags that the fixtures set to keep introductions
 * quiet.
 */
#include "config/skins/ConfigWeaponSkin.h"
#include "core/util/QUtil.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/ui/Label.h"
#include "flow/map/MapGreetings.h"
#include "meta/liveops/EventLiveOpsContent.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "meta/liveops/EventLiveOpsView.h"
#include "meta/liveops/LiveOps.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "tests/liveops/LiveGame.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using LiveHub = LiveGame;
using LiveIntro = KeptLiveGame;

// Gives the first card in the world, which is enough where a single event runs.
Handle<EventLiveOpsContent> CardOnScreen() {
    return world().first<EventLiveOpsContent>();
}

TEST_F(LiveHub, leadsFromTheMapIntoTheEvent) {
    RunWheelOfFortune();
    Live::CurData<EventLiveOpsWheelOfFortuneData>()->SpinHistory = {1, 5, 0, 0, 0, 0, 0, 0, 0, 0};
    // Run has already chosen the event. The name is cleared so that the check below proves that
    // tapping the card chooses it.
    Live::CurEventName().clear();
    ASSERT_TRUE(canvases().tap(Live::EventIcon()->icon));
    Wait(2);
    ASSERT_TRUE(GUIManager::IsCurrentView("Screen_EventLiveOpsView"));
    EXPECT_EQ(CardOnScreen()->Percent->text(), "10%");  // 6 of 59
    EXPECT_TRUE(CardOnScreen()->New->isActive());
    ASSERT_TRUE(canvases().tap(CardOnScreen()->object()));
    Wait(1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_ELO_WheelOfFortuneView"));
    EXPECT_EQ(Live::CurEventName(), "Event");
    EXPECT_TRUE(Live::GetCurEventLiveOpsSingleData()->IsShowed);
    EXPECT_EQ(LastEvent("af_enter_spin_f2_event")["af_spin_f2_id"].asText(), "Event");
}

TEST_F(LiveHub, keepsAnAdBehindTheSecondCardAsEventsComeAndGo) {
    // Lists the ad's place among its siblings first, then the place of each card.
    const auto order = [] {
        const auto view = world().first<EventLiveOpsView>();
        List<int> places = {view->NativeAdsContainer->siblingIndex()};
        for (const auto& card : view->ListELOContent) places.add(card->object().siblingIndex());
        return places;
    };
    RunWheelOfFortune();
    GUIManager::ShowView("Screen_EventLiveOpsView");
    Wait(1);
    // The ad has to be visible to take a place of its own.
    world().first<EventLiveOpsView>()->NativeAdsDisplay->IsInvisible.set(false);
    EXPECT_EQ(order(), (List<int>{1, 0}));
    // The same event is added until there are four, as only the number of cards matters here.
    Live::Events& events = LiveOps::Run().ListEventLiveOpsActivated;
    while (events.size() < 4) events.add(events.first());
    // Makes the view take in the longer list at once. The ad moves from place 1, behind the only
    // card, to place 2, and the later cards go to 3 and 4.
    world().first<EventLiveOpsView>()->PreRender();
    EXPECT_EQ(order(), (List<int>{2, 0, 1, 3, 4}));
}

TEST_F(LiveHub, saysThatAnEventIsOver) {
    RunWheelOfFortune();
    GUIManager::ShowView("Screen_EventLiveOpsView");
    Wait(2);
    // The event began a day ago and lasts seven, so it has six days left; eight days later it is
    // over while its card is still on screen.
    Pass(8);
    ASSERT_TRUE(canvases().tap(CardOnScreen()->object()));
    Wait(0.5f);
    EXPECT_EQ(TakeMessage(), QUtil::GetString(10696));
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_EventLiveOpsView"));
}

TEST_F(LiveHub, isIntroducedOnceAndOpensTheCalendar) {
    RunWheelOfFortune();
    Tutorials::areOn() = true;
    // The fixture has marked the introduction as shown, and Run has put the unlocking mission one
    // past the player's last win. Both are turned back here, or the introduction wouldn't start.
    EventLiveOpsFlow::FirstShow = true;
    Live::MissionUnlock() = kWon;
    Wait(4);
    EXPECT_FALSE(EventLiveOpsFlow::FirstShow);
    EXPECT_TRUE(QuickTutorial::IsNarratorShown());
    constexpr int kKinds = 16;
    EXPECT_EQ(Live::DateUnlockELO->size(), kKinds);
}

class LiveLesson : public LiveHub {
protected:
    /// The hand points at the icon.
    void SetUp() override {
        LiveHub::SetUp();
        RunWheelOfFortune();
        Tutorials::areOn() = true;
        EventLiveOpsFlow::FirstShow = true;
        Live::MissionUnlock() = kWon;
        Wait(4);
        // Three messages come before the hand. The wait after each tap gives the next one time to
        // appear.
        for (int i = 0; i < 3; ++i) {
            canvases().tap(QuickTutorial::Instance()->btnNextMessage->object());
            Wait(1);
        }
        // If the lesson has stopped elsewhere, this fatal failure in SetUp keeps the test's body
        // from running.
        ASSERT_EQ(QV2TutorialViewNew::ShownNode()->object().name(), "Face");
    }
};

TEST_F(LiveLesson, endsWithItsEvents) {
    // Takes the clock two days past the event's end, in the middle of the lesson.
    Pass(8);
    EXPECT_TRUE(QuickTutorial::currentStream().empty());
}

/// What is covered can't be pressed, and nobody has pressed it.
TEST_F(LiveLesson, restsWhileSomethingLiesOverTheMap) {
    const Handle<SceneObject> panel = create("Introduction");
    GuiManager::Instance()->panelsOverMap.add(panel);
    Wait(1);
    EXPECT_FALSE(QV2TutorialViewNew::nodeShowing() || QuickTutorial::HoldsBackKey());
    // The panel stays in panelsOverMap. Switching it off is enough to bring the lesson back.
    panel->setActive(false);
    Wait(1);
    EXPECT_TRUE(QV2TutorialViewNew::nodeShowing() && QuickTutorial::HoldsBackKey());
}

/// Wheels take turns; each comes once in twelve hours.
TEST_F(LiveIntro, presentsOneWheelARun) {
    Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj", "A");
    // A copy of the first event, so that the new name and start leave the first one as it was.
    const auto second = Live::Event::make(*Live::LocalEventNewUser->first());
    second->EventName = "B";
    second->EventStartTimeStamp += 60;
    Live::LocalEventNewUser->add(second);
    // Restart carries over only what is stored, so the second wheel has to be saved first.
    Live::LocalEventNewUser.Save();
    for (const char* presented : {"A", "B", ""}) {
        Restart();
        // Restart leaves this flag set, which would hold the popup back, so it is cleared after
        // each start.
        PopUp_ELO_LuckyWheelIntro::IntroShowed() = false;
        VisitMap();
        MapGreetings::BeginVisit();  // whatever else has greeted the player
        Wait(3);
        EXPECT_EQ(Live::LuckyWheelIntro().EventName, presented);
        // Waiting in the queue counts as much as having been shown.
        const bool isOffered = Live::LuckyWheelIntro().IsQueued || PopUp_ELO_LuckyWheelIntro::IntroShowed();
        EXPECT_EQ(isOffered, *presented != 0);  // other popups may come first
    }
}

/// The map may be looked at anew while the popup waits for its turn.
TEST_F(LiveIntro, comesOnOneVisitOnly) {
    Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj");
    PopUp_ELO_LuckyWheelIntro::IntroShowed() = false;
    // The open settings keep the popup waiting, so that the map can be visited twice while it is
    // queued.
    GUIManager::ShowView("Popup_SettingView");
    MapGreetings::BeginVisit();
    for (int i = 0; i < 2; ++i) VisitMap();
    ASSERT_TRUE(Live::LuckyWheelIntro().IsQueued);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    Wait(3);
    const auto popup = world().first<PopUp_ELO_LuckyWheelIntro>();
    ASSERT_TRUE(popup);
    popup->OnCloseClick();
    Wait(1);
    // Begins another visit in the same run, in which the popup must not come again.
    MapGreetings::BeginVisit();
    Wait(3);
    EXPECT_FALSE(world().first<PopUp_ELO_LuckyWheelIntro>());
}

TEST_F(LiveIntro, leavesOutWheelsWhoseSkinsThePlayerHas) {
    Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj");
    // The skins add up from round to round, since each is saved before the restart. Owning one or
    // two of them still leaves the wheel on offer; the third changes the outcome.
    for (const auto& [skin, presented] :
         {std::pair{"AK47_5", "Event"}, {"Magnum_5", "Event"}, {"P90_5", ""}}) {
        const SkinKeyParts key(skin);
        Game().skins.UnlockGunSkinOnly(key.gun, *key.skin, false);
        Game().SaveGameLocal();
        // A day is longer than the twelve hours for which a presented wheel rests, so only the
        // skins can keep it away.
        Restart(1);  // the introduction has rested
        PopUp_ELO_LuckyWheelIntro::IntroShowed() = false;
        VisitMap();
        EXPECT_EQ(Live::LuckyWheelIntro().EventName, presented) << skin;
    }
}

}  // namespace

}  // namespace QProject
