/*
 * Checks three small components frame by frame: the aiming stick, the countdown to the end of the
 * day, and the scroll that introduces a list. Each test feeds input, time or layout into a running
 * session, steps it, and reads what came out. The session is declared before the game system, so
 * it is there first and goes last.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/texts/ConfigResourceString.h"
#include "core/components/EndDayCountdown.h"
#include "core/components/IntroductoryScroll.h"
#include "core/components/TouchHandler.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/offers/ServerConfigManager.h"
#include "tests/core/GameSystem.h"

namespace QProject {
namespace {

class Components : public testing::Test {
protected:
    Session session;
    Handle<QSystem> game = MakeGameSystem();
};

TEST_F(Components, theStickFollowsAFingerOnTheAimingHalf) {
    game->userData.isControlRightHand = true;
    int calls = 0;
    Vector2 offset;
    bool isCounterClockwise = false;
    TouchHandler stick([&](const Vector2& way, bool turn) {
        ++calls;
        offset = way;
        isCounterClockwise = turn;
    });
    const auto touch = [&](Vector2 place) {
        input().injectTouch(place);
        // The frame makes the injected touch current; only then can the stick see it.
        session.frame();
        stick.HandleInput();
    };
    // Three quarters of the width lies on the aiming half for a right-handed player; a third of
    // that, used below, lies on the other half.
    const float right = input().screenSize().x * 0.75f;
    touch({right, 200});
    touch({right + 2, 200});  // less than a finger trembles
    EXPECT_EQ(calls, 0);
    touch({right + 40, 200});
    // Measured from where the finger first came down, not from the last place, which would give
    // 38.
    EXPECT_EQ(offset, (Vector2{40, 0}));
    touch({right + 40, 240});  // the centre has come near
    EXPECT_LT(offset.x, 40);
    EXPECT_EQ(offset.y, 40);
    // The way has turned from right to up.
    EXPECT_TRUE(isCounterClockwise);

    input().injectLift();
    session.frame();
    // Cleared after the lift, so that just the touches on the other half are counted.
    calls = 0;
    touch({right / 3, 200});
    touch({right / 3, 300});
    EXPECT_EQ(calls, 0);
}

TEST_F(Components, theDayEndsByTheServersClock) {
    auto table = Shared<ConfigResourceString>::make();
    table->LoadFromString("id\tVal\n102111\t{0}h {1}m\n");
    ConfigManager::instance().Store("ConfigResourceString", Hold(table));
    const Handle<SceneObject> object = create("countdown");
    const Handle<Label> label = object->add<Label>();
    object->add<EndDayCountdown>()->useServerTime = true;
    session.frame();
    // No server time is known yet, so dashes stand in for a wrong number.
    EXPECT_EQ(label->text(), "-- : -- : --");
    ServerConfigManager::SetServerTime(Date(2024, 5, 6, 22, 30));
    session.frame();
    // From 22:30 to midnight is an hour and a half, put into the text of row 102111.
    EXPECT_EQ(label->text(), "1h 30m");
}

TEST_F(Components, aListShowsItsEndAndReturns) {
    const Handle<SceneObject> window = create("window"), content = create("content", window);
    const Handle<ScrollView> view = window->add<ScrollView>();
    view->content = content->getOrAdd<Box>();
    // The window shows 100 of the content's 400, so the item at 390 starts out of sight.
    window->getOrAdd<Box>()->setSize({100, 50});
    view->content->setPivot({0, 0.5f});
    view->content->setSize({400, 50});
    const Handle<IntroductoryScroll> show = window->add<IntroductoryScroll>();
    show->ScrollRectRef = view;
    for (const float x : {20.0f, 390.0f}) {
        show->ListItem.add(create("item", content));
        show->ListItem.last()->setLocalPosition({x, 0, 0});
    }
    show->speedScrollForward = show->speedScrollBack = 0.25f;
    view->setHorizontalPosition(0);

    show->SetScrollTutorial();
    // The view is off while the show runs, so the player cannot scroll against it.
    EXPECT_FALSE(view->isEnabled());
    // At a speed of 0.25 four frames reach the end, and the next twenty cover the way back.
    session.frames(4);
    EXPECT_NEAR(view->horizontalPosition(), 1, 0.01f);
    session.frames(20);
    EXPECT_NEAR(view->horizontalPosition(), 0, 0.01f);
    EXPECT_TRUE(view->isEnabled());
    EXPECT_FALSE(show->Moving);

    show->SetScrollTutorial();
    // Leaving must switch the view on again, or the list would stay locked on return.
    window->setActive(false);  // the screen is left meanwhile
    EXPECT_TRUE(view->isEnabled());
}

}  // namespace
}  // namespace QProject
