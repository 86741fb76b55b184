/*
 * Checks how lessons share the screen with the rest of the game: what can be touched while they
 * point, who gets the back key, and how they take turns with popups, messages and other screens.
 * Many tests build a chain of Steps, push it to QuickTutorial with a priority, let frames pass,
 * and then look at the narrator, the shown node or the current stream, which is empty once nothing
 * is left to teach. The later ones cover the older tutorial nodes, the forced update and the gifts
 * of links.
 */
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/FeatureState.h"
#include "data/PlayerPrefs.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchArea.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "tests/tutorials/NewPlayer.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/nodes/SimpleTutorial.h"
#include "tutorial/nodes/TutorialNode.h"
#include "tutorial/nodes/TutorialNodeOB.h"
#include "tutorial/nodes/TutorialNodeTrigger.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {
namespace {

/// On the map, before any feature has introduced itself.
class FeatureLessons : public NewPlayer {
protected:
    // Holds the widgets that the tests point at, so that they depend on no icon of the map.
    Handle<SceneObject> canvas;

    FeatureLessons() {
        ComeBackAfter(2);
        // Lessons that the map itself would start are skipped for three seconds. The switch goes
        // off again before a test begins, or its own lessons would be dropped too.
        QuickTutorial::SkipTutorial = true;
        Wait(3);
        QuickTutorial::SkipTutorial = false;
        QMessageBox::Hide();
        Wait(1);
        canvas = create("Canvas");
        canvas->add<Canvas>()->order = 900;
    }
    // The button makes the widget something that can be tapped, which is how a lesson pointing at
    // it ends. Widgets at the same x cover each other.
    Handle<SceneObject> Widget(float x) {
        const Handle<SceneObject> widget = create("Widget", canvas);
        widget->add<Box>()->setAnchoredX(x);
        widget->add<Image>();
        widget->add<Button>();
        return widget;
    }
};

TEST_F(FeatureLessons, speakThenPointAndLetNothingElseBeTouched) {
    const Handle<SceneObject> wanted = Widget(0), other = Widget(300);
    Steps chain;
    chain.add(QuickTutorial::ShowNPC("A message that takes more than a moment to type."));
    chain.add(QuickTutorial::ShowNode(QV2TutorialNode::On(*wanted), false));
    QuickTutorial::Push(chain, TutorialPriority::Mail);
    Until(QuickTutorial::IsNarratorShown);
    const Handle<QuickTutorial> tutorial = QuickTutorial::Instance();
    // The first tap comes while the text is still being typed and only completes it. The second
    // one sends the narrator away.
    Tap(tutorial->npc);
    EXPECT_EQ(tutorial->txtNPCMessage->text(), "A message that takes more than a moment to type.");
    EXPECT_TRUE(QuickTutorial::IsNarratorShown());
    Tap(tutorial->npc);
    Wait(1);
    // The result tells whether the touch got through to the widget: not while the node holds the
    // screen, but again once the stream is empty.
    EXPECT_FALSE(canvases().tap(other));
    Tap(wanted);
    Wait(1);
    EXPECT_TRUE(QuickTutorial::currentStream().empty());
    EXPECT_TRUE(canvases().tap(other));
}

TEST_F(FeatureLessons, letAllOfAWidgetBeTouchedWhereverItsFrameStands) {
    constexpr float kHeight = 60, kFromEdge = 4;
    for (const float offset : {-15.0f, 15.0f}) {
        const Handle<SceneObject> wanted = Widget(0);
        wanted->box()->setSize({200, kHeight});
        const Handle<QV2TutorialNode> node = QV2TutorialNode::On(*wanted);
        node->offsetMaskPosition = {0, offset, 0};
        QuickTutorial::Push(Steps().add(QuickTutorial::ShowNode(node, false)), TutorialPriority::Mail);
        Wait(2);
        // The points lie 60 / 2 - 4 = 26 above and below the middle. A frame of the widget's
        // height, moved up by 15, would reach down only to -15 and miss the lower one, so the
        // touchable part must not simply follow the frame.
        for (const float side : {-1.0f, 1.0f}) {
            const Vector3 edge = wanted->toWorld({0, side * (kHeight / 2 - kFromEdge), 0});
            EXPECT_EQ(canvases().widgetAt(canvases().toScreen({edge.x, edge.y})), wanted) << offset;
        }
        Tap(wanted);
        Wait(1);
        // The next round puts its widget in the same place.
        wanted->setActive(false);
    }
}

/// Nothing else can be touched meanwhile, so it must not be lost.
TEST_F(FeatureLessons, keepWhatTheyPointAtInSight) {
    const Handle<SceneObject> window = create("List", canvas);
    window->add<Box>()->setSize({400, 200});
    const auto list = window->add<ScrollView>();
    const Handle<SceneObject> content = create("Content", window);
    list->content = content->add<Box>();
    list->content->setSize({4000, 200});
    // Near the left end of a content 4000 wide, of which the window shows 400.
    const Handle<SceneObject> wanted = Widget(-1900);
    wanted->setParent(content, Keep::Local);
    for (const bool isHeldStill : {true, false}) {
        // In the first round the list is disabled and stands at its far end, so the lesson has to
        // bring the widget into view itself. In the second the widget is in view and the list
        // could be scrolled, so the flick below tries to carry it off.
        list->setEnabled(!isHeldStill);
        list->setHorizontalPosition(isHeldStill ? 1 : 0);
        QuickTutorial::Push(QuickTutorial::ShowNode(QV2TutorialNode::On(*wanted), false),
                            TutorialPriority::Default);
        Until(QV2TutorialViewNew::nodeShowing);
        Wait(1);
        const Vector3 place = wanted->position();
        const Vector2 finger = canvases().toScreen({place.x, place.y});
        constexpr int kFramesOfFlick = 4;
        // Five touches, each 100 pixels further left, make 400 pixels in four frames. The lift
        // follows on the fifth, while the finger is still fast.
        for (int frame = 0; frame <= kFramesOfFlick; ++frame)
            input().injectTouch(finger - Vector2{100.0f * float(frame), 0}, 0, frame);
        input().injectLift(0, kFramesOfFlick + 1);
        Wait(2);
        Tap(wanted);
        Wait(1);
        EXPECT_TRUE(QuickTutorial::currentStream().empty()) << (isHeldStill ? "left elsewhere" : "flicked");
    }
}

TEST_F(FeatureLessons, pointFromBesideAButtonWhereverItsPivotLies) {
    const Handle<SceneObject> wanted = Widget(0);
    wanted->box()->setSize({200, 100});
    const Handle<TutorialHand> hand = TutorialHand::Create(*canvas);
    for (const float pivot : {0.5f, 1.0f}) {
        wanted->box()->setPivot({pivot, 0.5f});
        hand->PlayAnimX(wanted, nullptr, true);
        // The widget's pivot is at x = 0, so its left edge is at -200 * pivot. The hand stands 30
        // beside that edge: at -130 for a pivot of 0.5 and at -230 for 1.
        EXPECT_FLOAT_EQ(hand->object().localPosition().x, -200 * pivot - 30);
    }
}

TEST_F(FeatureLessons, playByPriorityAndGoOnAfterOneFails) {
    std::string played;
    const auto push = [&](char name, TutorialPriority priority) {
        // The name is captured by value, since the step runs long after push has returned.
        QuickTutorial::Push(Steps().call([&played, name] { played += name; }), priority);
    };
    const Handle<SceneObject> gone = Widget(0);
    push('b', TutorialPriority::Bank);
    QuickTutorial::Push(QuickTutorial::ShowNode(QV2TutorialNode::On(*gone), false), TutorialPriority::Quest);
    // Pushed last but played first. No frame runs between the pushes, so priority alone settles
    // the order.
    push('a', TutorialPriority::Mail);
    destroy(gone);
    // Announced before the frames in which the lesson finds its widget destroyed. The errors are
    // wanted here, and "b" must still be played after them.
    errors.expect("Debug tutorial 250: Widget");
    errors.expect("is gone");
    Wait(1);
    EXPECT_EQ(played, "ab");

    // What is pushed while lessons are skipped must be dropped and not left in the stream.
    QuickTutorial::SkipTutorial = true;
    push('c', TutorialPriority::Mail);
    Wait(1);
    EXPECT_EQ(played, "ab");
    EXPECT_TRUE(QuickTutorial::currentStream().empty()) << "or the back key would be dead";
}

/// And so do popups that nobody has asked for.
TEST_F(FeatureLessons, waitForAFreeAndVisibleScreen) {
    const Handle<Image> cover = TransitionManager::Instance()->fadingTexture;
    // Each case puts something over the map with begin and takes it away with end.
    const struct {
        const char* what;
        std::function<void()> begin, end;
    } cases[] = {
        {"a fade", [=] { cover->setAlpha(0.5f); }, [=] { cover->setAlpha(0); }},
        {"a popup", [] { GUIManager::ShowView("Popup_SettingView"); },
         [] { GUIManager::BackHandle(ViewLayerType::Topmost); }},
        {"a message", [] { QMessageBox::Show(QMessageType::OKBtnOnly, "", "Wait", QMessageBox::Hide); },
         QMessageBox::Hide},
    };
    for (const auto& [what, begin, end] : cases) {
        bool hasBegun = false, isGreeted = false;
        begin();
        PopupController::Instance()->Push([&] { isGreeted = true; }, POPUP_NAME::GENERAL,
                                          PopupController::POPUP_TYPE::CONTROLLER,
                                          PopupController::DISPLAY_TYPE::WORLDMAP);
        // A popup and a lesson now wait side by side. Neither may start under the cover, and both
        // have to within a second of its end.
        QuickTutorial::Push(Steps().call([&] { hasBegun = true; }), TutorialPriority::Mail);
        Wait(1);
        EXPECT_FALSE(hasBegun || isGreeted) << what;
        end();
        Wait(1);
        EXPECT_TRUE(hasBegun && isGreeted) << what;
        // The callbacks refer to locals of this pass, so nothing may stay queued for the next one.
        PopupController::Instance()->RemoveAllPopups();
    }
}

TEST_F(FeatureLessons, leaveTheBackKeyToAMessageAboveTheNarrator) {
    Steps chain;
    chain.add(QuickTutorial::ShowNPC("Hello."));
    QuickTutorial::Push(chain, TutorialPriority::Default);
    Until(QuickTutorial::IsNarratorShown);
    QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", "You are offline.", QMessageBox::Hide);
    Wait(0.5f);
    // The first press belongs to the message and closes it. The second reaches the narrator, who
    // stays, and it must not bring up the question whether to leave the game.
    Press(Key::Escape);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    Press(Key::Escape);
    EXPECT_TRUE(QuickTutorial::IsNarratorShown());
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing()) << "nobody was asked to leave the game";
}

/// A quick touch may open one between a lesson's beginning and its first word.
TEST_F(FeatureLessons, letAPopupBeClosedBeforeTheySpeakOrPoint) {
    const Handle<SceneObject> wanted = Widget(0);
    Steps chain;
    // The half seconds are the gaps in which the popup below gets in, first before the narrator
    // and then before the node.
    chain.wait(seconds(0.5f)).add(QuickTutorial::ShowNPC("Hello."));
    chain.wait(seconds(0.5f)).add(QuickTutorial::ShowNode(QV2TutorialNode::On(*wanted), false));
    QuickTutorial::Push(chain, TutorialPriority::Default);
    // The chain is followed through both gaps: once the narrator has been tapped away, the second
    // pass meets the wait before the node.
    for (const auto isSeen : {QuickTutorial::IsNarratorShown, QV2TutorialViewNew::nodeShowing}) {
        Wait(0.2f);
        GUIManager::ShowView("Popup_SettingView");
        // Far longer than the rest of the gap, so only the open popup can be holding the lesson
        // back.
        Wait(3);
        EXPECT_FALSE(isSeen());
        const auto views = Wrenkit::UI::ViewManager::GetInstance();
        Tap(views->GetCurrentView(ViewLayerType::Topmost)->object().findDeep("Close"));
        Until(isSeen, 3);
        // One touch completes the text and one dismisses it. In the second pass no narrator is
        // shown, and the node is left as it is.
        for (int touches = 0; touches < 2 && QuickTutorial::IsNarratorShown(); ++touches)
            Tap(QuickTutorial::Instance()->npc);
    }
}

/// That popup may lead to another screen.
TEST_F(FeatureLessons, speakOnTheScreenThatTheyAreAbout) {
    GUIManager::ShowView("Screen_MissionInfoView");
    Wait(1);
    QuickTutorial::Push(Steps().wait(seconds(0.5f)).add(QuickTutorial::ShowNPC("Fight here.")),
                        TutorialPriority::Default);
    // Still within the lesson's wait of half a second, so the player is elsewhere when it wants to
    // speak.
    Wait(0.2f);
    GUIManager::ShowView("Popup_SettingView");
    Wait(1);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    GUIManager::ShowView("Screen_WeaponShopView");
    Wait(3);
    EXPECT_FALSE(QuickTutorial::IsNarratorShown());
    // Back from the shop to the mission, where the lesson may speak at last.
    Press(Key::Escape);
    Until(QuickTutorial::IsNarratorShown, 3);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_MissionInfoView"));
}

TEST_F(FeatureLessons, waitWithTheirRoundsUntilTheirScreenIsSeenAgain) {
    constexpr int kBeforeToxicRounds = 8;
    // With this many missions won, opening the mission screen starts the lesson about toxic
    // rounds.
    User().battleCompleted.Add(kBeforeToxicRounds);
    GUIManager::ShowView("Screen_MissionInfoView");
    // Long enough for the lesson to be in the stream, but too short for the narrator to appear.
    Wait(0.2f);
    EXPECT_FALSE(QuickTutorial::currentStream().empty());
    GUIManager::ShowView("Screen_WeaponShopView");
    Wait(5);
    EXPECT_FALSE(QuickTutorial::IsNarratorShown());
    Press(Key::Escape);
    Until(QuickTutorial::IsNarratorShown, 5);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_MissionInfoView"));
}

/// An order may lead to a mission while the next lesson waits for the map.
TEST_F(FeatureLessons, comeWithTheirRoundsOnTheNextVisitWhenAnotherWaits) {
    constexpr int kBeforeToxicRounds = 8;
    bool isOver = false;
    // Keeps the stream busy until isOver is set, as a lesson waiting for the map would.
    QuickTutorial::Push(QuickTutorial::WaitForPlayer([&] { return isOver; }), TutorialPriority::Spinner);
    Wait(0.1f);
    User().battleCompleted.Add(kBeforeToxicRounds);
    // On the first visit the other lesson is still waiting, so no rounds are given. Then isOver is
    // set and the screen closed, and two frames let that lesson end. The second visit gives 3
    // rounds, and the narrator follows.
    for (const int given : {0, 3}) {
        GUIManager::ShowView("Screen_MissionInfoView");
        Wait(1);
        EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::Toxic), given);
        isOver = true;
        if (given == 0) GUIManager::BackHandle(ViewLayerType::Main);
        session->frames(2);
    }
    Until(QuickTutorial::IsNarratorShown, 5);
}

/// A popup that waits, too, would open over the lesson, and an offer would close itself unread.
TEST_F(FeatureLessons, goOnBeforeTheNextPopupOpens) {
    const Handle<SceneObject> wanted = Widget(0);
    QuickTutorial::Push(QuickTutorial::ShowNode(QV2TutorialNode::On(*wanted), false),
                        TutorialPriority::Default);
    Until(QV2TutorialViewNew::nodeShowing);
    bool isGreeted = false;
    PopupController::Instance()->Push([&] { isGreeted = true; }, POPUP_NAME::GENERAL,
                                      PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
    // Opening and closing a popup by hand gives the queue a chance to go on. The greeting must
    // stay behind the lesson even then, until the widget has been tapped.
    GUIManager::ShowView("Popup_SettingView");
    Wait(1);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    Wait(2);
    EXPECT_FALSE(isGreeted);
    Tap(wanted);
    Wait(1);
    EXPECT_TRUE(isGreeted);
}

/// Prices change while a lesson points at them.
TEST_F(FeatureLessons, endWithTheClickOnAButtonThatWasDescribedAnew) {
    const auto button = world()
                            .copy(load<SceneObject>("UI/Screen_WeaponShop/ShopButton"), canvas)
                            ->component<ShopButtonCtrl>();
    QuickTutorial::Push(QuickTutorial::ShowNode(QV2TutorialNode::On(button->object()), false),
                        TutorialPriority::Default);
    Until(QV2TutorialViewNew::nodeShowing);
    int clicks = 0;
    ShopButtonCtrl::Data data;
    data.Interactable = true;
    data.OnClick = [&clicks] { ++clicks; };
    // Described twice, after the lesson has begun to listen. A click handler left from the first
    // time would count two clicks, and if the lesson's own were lost, the stream would never
    // empty.
    for (int i = 0; i < 2; ++i) button->Init(data);
    Tap(button->object());
    Wait(1);
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(QuickTutorial::currentStream().empty());
}

TEST_F(FeatureLessons, anOlderNodeFramesItsControlAndEndsItsTable) {
    User().tutorialStep = 2;
    const Handle<SceneObject> control = Widget(0);
    // Control 23 belongs to step 2, under which the node is then found.
    TutorialNode::Attach(*control, 23);
    const Handle<TutorialNode> node = QTutorialManager::nodes().get(2);
    node->ShowMe();
    EXPECT_TRUE(QTutorialManager::isTutorialPlay());
    EXPECT_EQ(node->tutorialNodeUI->lbTip->text(), "Go in.");
    const Handle<SceneObject> top = node->tutorialNodeUI->spOverTop;
    // The y of the upper cover less half its height is its lower edge, which has to meet the frame
    // around the control.
    EXPECT_EQ(top->localPosition().y - top->localScale().y / 2, 50);
    Bot().isAutoProcessMission = true;
    // The bot moves the node on by itself. A handle turns false once its object is destroyed, so
    // this waits for the node's end.
    Until([&] { return !node; }, 3);
    EXPECT_EQ(User().tutorialStep, 3);
    EXPECT_FALSE(QTutorialManager::isTutorialPlay());
    EXPECT_FALSE(top);
}

TEST_F(FeatureLessons, aTriggerNodeHoldsTheViewOnceInALife) {
    // The two frames give a new node time to remove itself, as the second one does because the
    // first has already been shown.
    const auto add = [&] {
        const auto node = Widget(0)->add<TutorialNodeTrigger>();
        node->idControl = 21;
        session->frames(2);
        return node;
    };
    const Handle<TutorialNodeTrigger> node = add();
    node->ShowMe();
    Wait(1);
    EXPECT_TRUE(QTutorialManager::IsStopCameraInTutorial());
    node->object().send("OnPress", true);
    EXPECT_FALSE(QTutorialManager::IsStopCameraInTutorial());
    EXPECT_FALSE(add());
}

TEST_F(FeatureLessons, anIntroductionPagesThroughTheTextsThereAre) {
    const auto overlay = world()
                             .copy(load<SceneObject>("Prefab/UI/Tutorial/SimpleTutorialNodeOBUI"), canvas)
                             ->component<SimpleTutorialNodeOBUI>();
    overlay->Init(create("Thing")->add<BoxCollider>(),
                  {SimpleTutorial::BatIntroduce, SimpleTutorial::DogIntroduce, SimpleTutorial::CryoBullet});
    // Time stands still while the texts are up, so paging must not depend on it.
    EXPECT_EQ(clock().timeScale(), 0);
    // Three touches lead to the last text, and only the fourth closes the overlay and lets time
    // run again.
    for (int touches = 0; touches < 3; ++touches) Tap(overlay->covercollider);
    EXPECT_EQ(overlay->lbText->text(), "Cryo rounds slow zombies down.");
    Tap(overlay->covercollider);
    EXPECT_FALSE(SimpleTutorialNode::isShow());
    EXPECT_EQ(clock().timeScale(), 1);
}

TEST_F(FeatureLessons, aForcedUpdateIsRememberedWithoutTheServer) {
    PlayerPrefs::SetInt("is_force_update", 2);
    // Saved before the restart, since the message has to come from what was stored, after a login
    // that failed.
    PlayerPrefs::Save();
    Restart();
    Until(IsOnMap);
    ServerConfigManager::LoginDataFail();
    Until(QMessageBox::isMessageBoxShowing);
    EXPECT_TRUE(QMessageBox::instance()->txtCaption->text().starts_with("This version is out of date."));
    // Neither the button nor the back key may get rid of this message.
    QMessageBox::instance()->OnBtnOK();
    Press(Key::Escape);
    Wait(1);
    EXPECT_TRUE(QMessageBox::isMessageBoxShowing());
}

TEST_F(FeatureLessons, aGiftOfALinkIsNotedByItsWholeName) {
    const std::int64_t cash = User().GameMoney();
    // "GameMoney|50" is the beginning of "GameMoney|500", so a plain search in the notes would
    // take it for received. It must be noted as well, while the repeated 500 must not be noted
    // twice.
    for (const char* bonus : {"GameMoney|500", "GameMoney|50", "GameMoney|500"}) {
        // Doubled braces stand for single ones in the format, which gives {"bonus":
        // "GameMoney|500"}.
        Game().features.DeepLinkBonus = format(R"({{"bonus": "{0}"}})", bonus);
        ControlMapView::CheckDeepLinkGift();
    }
    EXPECT_EQ(User().deeplinkGiftReceived, "\n___GameMoney|500\n___GameMoney|50");
    EXPECT_EQ(User().GameMoney(), cash);
}

}  // namespace
}  // namespace QProject
