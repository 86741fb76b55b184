/*
 * Walks the player between the normal map and the event's city and checks that features, pictures,
 * panels and popups change over and come back. CityGame supplies the start on the normal map, the
 * way in by touches and the restart, and the fixture here adds short ways to the city's objects.
 * The event's state, read through TheEvent, tells where the player is, and moving the clock past
 * the event's end forces the way home. Most steps give the screens time to open or close, so the
 * waits belong to the scenarios.
 */
#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/shop/ConfigShopBank.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapDragCtrl.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/lobby/PopupWhatsNew.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shorttime/EventShortTimeEnergyView.h"
#include "meta/shorttime/PopupESTEnergy.h"
#include "meta/shorttime/map/EventShortTimeHiddenObject.h"
#include "meta/shorttime/map/EventShortTimeInMapController.h"
#include "meta/shorttime/map/EventShortTimeMilestoneMini.h"
#include "tests/eventmap/CityGame.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace {

using namespace QProject;

class EventMap : public CityGame {
protected:
    // Points may be empty or switched off, and both are left out. The set makes comparisons
    // independent of the order of the points.
    static std::set<std::string> ShownFeatures() {
        std::set<std::string> shown;
        for (const auto& point : ControlMapView::instance()->MapPoints()) {
            if (point && point->object().isActive()) shown.insert(point->funcName);
        }
        return shown;
    }
    static Handle<EventShortTimeInMapController> City() { return EventShortTimeInMapController::Instance(); }
    static Handle<SceneObject> Milestones() { return City()->EventShortTimeMilestoneController->object(); }
    // The popup is a copy, hence the suffix in its name, and it must already be in the world,
    // since the result of the first search is followed at once. An empty widget name gives the
    // panel itself.
    static Handle<SceneObject> Question(const std::string& widget) {
        return engine::world()
            .find("Popup_EST_Exit(Clone)")
            ->find(widget.empty() ? "View/Panel" : "View/Panel/" + widget);
    }
    // Reads the renderer's own material, the one that the fade changes.
    static float Alpha(const Handle<EventShortTimeHiddenObject>& hidden) {
        return hidden->_renderer->ownMaterial()->color().a;
    }
    static bool IsQuestionOpen() { return GUIManager::IsLastestView("Popup_EST_ExitView"); }
};

TEST_F(EventMap, theCityHasItsOwnFeaturesAndGivesBackThoseOfTheMap) {
    const std::set<std::string> before = ShownFeatures();
    ASSERT_TRUE(before.contains("RaidBoss"));
    ASSERT_FALSE(before.contains("EventRank"));
    // The same point serves map and city and just changes its picture, so the usual one is kept
    // for comparison after the way back.
    const auto spinner = *ControlMapView::instance()->MapPoints().find(
        [](const auto& point) { return point->funcName == "TimingGift"; });
    const Handle<Sprite> usual = spinner->pic->sprite();

    Touch(Icon(), 1);
    // Closing the introduction has to leave the player on the normal map with the event still
    // reachable, or EnterCity couldn't start from the icon again.
    Touch(TheEvent().UIIntroduce->object().find("Panel/Close"), 1);
    EXPECT_EQ(TheEvent().CurMyState, MyState::InNormalSpaceEvent);
    EnterCity();
    EXPECT_EQ(ShownFeatures(), (std::set<std::string>{"Battle", "Buff", "CardSystem", "EventRank", "Payment",
                                                      "Quest", "Shop", "TimingGift"}));
    EXPECT_EQ(spinner->pic->sprite(), TheEvent().GetSpriteRGBA("Map_btn_spin_3"));
    EXPECT_TRUE(Milestones()->isActive());
    // A refresh in the city must not bring back the points of the normal map.
    ControlMapView::instance()->Refresh();  // as after a battle
    EXPECT_FALSE(ShownFeatures().contains("RaidBoss"));

    // In the city the same icon asks whether to leave instead of introducing the event.
    Touch(Icon(), 1);
    Touch(Question("Leave"), 2);
    EXPECT_EQ(TheEvent().CurMyState, MyState::InNormalSpaceEvent);
    EXPECT_EQ(ShownFeatures(), before);
    EXPECT_EQ(spinner->pic->sprite(), usual);
    EXPECT_FALSE(Milestones()->isActive());
}

TEST_F(EventMap, itsNewsLieAboveItsIntroductionAndAreTurnedByArrowsAndDots) {
    Touch(Icon(), 1);
    Touch(TheEvent().UIIntroduce->object().find("Panel/Rules"), 1);
    const Handle<PopupWhatsNew> news = world().first<PopupWhatsNew>();
    ASSERT_TRUE(news);
    // The number of pages is taken from the dots, so the test doesn't depend on how much news
    // there is. The arrow back is hidden on the first page and the arrow forward on the last.
    const int pages = news->markers->childCount();
    const auto isOpen = [&](int page) { return news->markers->child(page)->component<Toggle>()->isOn(); };
    EXPECT_FALSE(news->back->isActive());
    Touch(news->forward, 1);
    EXPECT_TRUE(isOpen(1));
    // A dot leads straight to its page, whichever page is open.
    Touch(news->markers->child(pages - 1), 1);
    EXPECT_TRUE(isOpen(pages - 1));
    EXPECT_FALSE(news->forward->isActive());
    Touch(news->back, 1);
    EXPECT_TRUE(isOpen(pages - 2));
}

TEST_F(EventMap, theQuestionBorrowsTheMilestonesAndComesAgainAfterThem) {
    EnterCity();
    EXPECT_EQ(City()->EventShortTimeMilestoneController->CurRank->text(), "0 / 10");
    const Handle<SceneObject> panel = City()->MilestoneMiniPanel;
    // The short wait leaves the popup in the middle of opening. The milestone panel has already
    // been moved under it, but its buttons don't answer yet, so the next touch changes nothing.
    Touch(Icon(), 0.1f);
    EXPECT_TRUE(panel->isChildOf(*Question("")));
    Touch(Question("Stay"), 1);  // it still opens
    ASSERT_TRUE(IsQuestionOpen());
    // Touching the borrowed panel opens the ranking, and the panel must be back under its own
    // parent by then.
    Touch(panel, 1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_EventRankView"));
    EXPECT_EQ(panel->parent(), Milestones());
    // Going back from the ranking brings the question up again, and this time Stay closes it and
    // returns the panel.
    TheEvent().OnBackUGUI(ViewLayerType::Main);
    Wait(1);
    ASSERT_TRUE(IsQuestionOpen());
    Touch(Question("Stay"), 1);
    EXPECT_FALSE(IsQuestionOpen());
    EXPECT_EQ(panel->parent(), Milestones());
    EXPECT_TRUE(EventShortTimeController::IsInSpecialSpace());
}

TEST_F(EventMap, theEndOfTheEventLeadsHomeFromItsScreens) {
    EnterCity();
    GUIManager::ShowView("Screen_EventRankView");
    Wait(1);
    // Nine days lie beyond the end of the event. Without rewards to collect, the state goes
    // straight to waiting for the next one.
    StandIn::MoveClock(Span::fromDays(9));
    ASSERT_TRUE(Reaches(MyState::WatingToNextEvent));  // the player has earned nothing
    EXPECT_FALSE(TakeMessage().empty());
    Wait(1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
    EXPECT_TRUE(ControlMapView::instance()->object().isActive());
    EXPECT_TRUE(ShownFeatures().contains("RaidBoss"));
}

TEST_F(EventMap, aLessonThatWaitsAtHomeLeavesBadgesAndMapAlone) {
    EnterCity();
    // Lessons are switched on just long enough to push one. Its condition is never met, so it
    // stays in the stream throughout the test.
    Tutorials::areOn() = true;
    QuickTutorial::Push(QuickTutorial::WaitForPlayer([] { return false; }), TutorialPriority::Default);
    Tutorials::areOn() = false;
    const ControlMapView& map = *ControlMapView::instance();
    const Handle<NotificationDot> badge = map.GetShopBankPoint()->notifier;
    badge->SetNotiContext<DefaultNotifier>();
    Wait(1);
    ASSERT_FALSE(QuickTutorial::currentStream().empty());
    EXPECT_TRUE(badge->IsShowing());
    map.dragCtrl->OnScaleAction.raise(-0.25f);
    // Read after the zoom, so that the difference of 50 comes from the drag alone.
    const Vector2 before = map.root->box()->anchoredPosition();
    map.dragCtrl->OnDragAction.raise({50, 0});
    EXPECT_EQ(map.root->box()->anchoredPosition().x, before.x + 50);
}

TEST_F(EventMap, theDepotShowsTheCitysOwnNotes) {
    EnterCity();
    for (const auto& table : {Tables().configShopBankCashItem(), Tables().configShopBankExchangeItem()}) {
        // The name of the picture is printed on failure, since one assertion serves the packs of
        // both tables.
        for (const auto& pack : *table)
            EXPECT_TRUE(TheEvent().GetSpriteRGBA(pack->itemImage)) << pack->itemImage;
    }
}

/// Nothing of the city is still sold or asked at home, and who was asked there doesn't come too early to the
/// next festival.
TEST_F(EventMap, theEndFindsThePlayerAnywhere) {
    // Each entry pairs a name for the failure message with a way to get there. The functions
    // capture nothing, so they fit plain pointers and receive the test itself as their argument.
    const std::pair<const char*, void (*)(EventMap&)> places[] = {
        {"greeted", [](EventMap&) { TheEvent().EventFirstShow->setActive(true); }},
        {"buying energy", [](EventMap&) { world().first<EventShortTimeEnergyView>()->OnBuyEnergyClick(); }},
        {"about to pay for it",
         [](EventMap& game) {
             world().first<EventShortTimeEnergyView>()->OnBuyEnergyClick();
             // The energy popup needs this second to come up before its instance can be used.
             game.Wait(1);
             PopupESTEnergy::Instance()->OnGoldRefillClick();
         }},
        {"on the way home", [](EventMap& game) { game.Touch(Icon(), 0.1f); }},
        {"before a pack",
         [](EventMap&) {
             PromotionSystem::ForceShowPopUp(PromotionSystem::GetListPromoInShop().first()->sku);
         }},
        {"reading about boosts",
         [](EventMap& game) {
             game.TouchPoint("Battle");
             GUIManager::ShowView("Popup_BoostInfoView");
         }},
        {"at the boosters", [](EventMap& game) { game.TouchPoint("Buff"); }}};
    for (const auto& [place, go] : places) {
        SCOPED_TRACE(place);
        SetUp();  // a game of its own
        // A known sum, so that the check at the end of the round shows that no purchase went
        // through, even where one was about to be paid.
        User().payMoney = 1000;
        EnterCity();
        go(*this);
        Wait(0.5f);
        // Makes sure that the place really covers the map; otherwise the end would have nothing to
        // clear away and the round would prove nothing.
        ASSERT_FALSE(GuiManager::CheckOnWorldMap());
        // Moves the clock by exactly the time that is left, so it stands on the event's last
        // moment.
        StandIn::MoveClock(TheEvent().CurEvent.EventEndTimeStamp - StandIn::Now());
        ASSERT_TRUE(Reaches(MyState::WatingToNextEvent));  // the player has earned nothing
        EXPECT_EQ(Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost), 0);
        EXPECT_FALSE(GuiManager::IsPanelOverMap());
        EXPECT_EQ(TakeMessage(), QUtil::GetString(10697));
        // The extra seconds would let a late popup or answer change the state again.
        Wait(3);
        EXPECT_EQ(TheEvent().CurMyState, MyState::WatingToNextEvent);
        EXPECT_EQ(User().payMoney, 1000);
    }
}

TEST_F(EventMap, aBoxThatWasWonThereComesUpOnThePlayersReturn) {
    EnterCity();
    OwedBoxes::Add(1, BoxEarnLocation::EVENTSHORTTIME);
    Restart();
    // After a restart the player is on the normal map, where the box has to wait. It opens once
    // the city is entered, here without the greeting that EnterCity touches on a first visit.
    EXPECT_FALSE(GUIManager::IsLastestView(BoxGachaManager::kScreen));
    Touch(Icon(), 1);
    Touch(TheEvent().UIIntroduce->object().find("Panel/Go"), 3);
    EXPECT_TRUE(GUIManager::IsLastestView(BoxGachaManager::kScreen));
}

TEST_F(EventMap, aHiddenObjectFadesAndIsGoneOnce) {
    EnterCity();
    const Handle<SceneObject> thing = engine::world().copy(
        TheEvent().GetEventSpecialObject(EventShortTimeController::EST_HIDDEN_OBJECT_NAME_THEME()));
    const auto hidden = thing->component<EventShortTimeHiddenObject>();
    const Handle<SceneObject> head = engine::world().create("Head");
    int times = 0;
    // The checks fall at 6.5, 9.5 and 11.5 seconds: before the 7, between 7 and 10, and after the
    // 10. So the object is opaque, then fading, then invisible, and the callback counts once, at
    // the end.
    hidden->Init(head, 10, 7, [&] { ++times; });
    // The head moves after Init, so the object has to follow it, half a unit above.
    head->setPosition({3, 2, 1});
    Wait(6.5f);
    EXPECT_EQ(thing->position(), Vector3(3, 2.5f, 1));
    EXPECT_EQ(Alpha(hidden), 1);
    Wait(3);
    EXPECT_LT(Alpha(hidden), 1);
    EXPECT_EQ(times, 0);
    Wait(2);
    EXPECT_EQ(Alpha(hidden), 0);
    EXPECT_EQ(times, 1);
}

}  // namespace
