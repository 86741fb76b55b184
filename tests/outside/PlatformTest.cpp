#include "core/util/QUtil.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/services/Notifications.h"
#include "engine/services/Purchases.h"
#include "engine/ui/Control.h"
#include "meta/shop/PaymentController.h"
#include "services/StandInScreens.h"
#include "services/platform/BackHWMine.h"
#include "services/platform/LocalNotificationManager.h"
#include "services/platform/TLWUtilities.h"
#include "services/social/FacebookEventManager.h"
#include "services/social/FacebookFriendList.h"
#include "services/social/FacebookManager.h"
#include "services/social/FriendItem.h"
#include "services/social/FriendItemEvent.h"
#include "tests/outside/Outside.h"

namespace QProject {
namespace {

class Platform : public Outside {
protected:
    // The press and its release are both injected before the frames that let the game see them.
    void PressBack() {
        input().injectKey(Key::Escape, true);
        input().injectKey(Key::Escape, false, 1);
        session->frames(4);
    }
};

TEST_F(Platform, theStoreSheetWaitsForBuyOrCancel) {
    Start();
    const Handle<SceneObject> sheet = world().first<StandInScreens>()->storeSheet;
    for (const auto& [button, wanted] :
         {std::pair{"Panel/Cancel", ServiceOutcome::Cancelled}, {"Panel/Buy", ServiceOutcome::Success}}) {
        List<ServiceOutcome> answers;
        services().purchases->buy("gold", nullptr, [&](ServiceOutcome outcome) { answers.add(outcome); });
        session->frames(5);
        EXPECT_FALSE(canvases().tap(sheet->find(button))) << "the second half of a double click";
        // The sheet has no time limit: it stays open and gives no answer until a button is tapped.
        Wait(3);
        EXPECT_TRUE(sheet->isActive() && answers.empty());
        EXPECT_TRUE(canvases().tap(sheet->find(button)));
        session->frames(3);
        EXPECT_FALSE(sheet->isActive());
        // Comparing the whole list also shows that the answer came only once.
        EXPECT_EQ(answers, List<ServiceOutcome>{wanted});
    }

    // Here the back key takes the place of Cancel: the goods must not be granted, the wait must
    // end, and no message appears.
    PaymentController::Buy("gold", [] { ADD_FAILURE(); });
    EXPECT_TRUE(PaymentController::IsWaitingPurchasePopup());
    PressBack();
    EXPECT_FALSE(sheet->isActive() || PaymentController::IsWaitingPurchasePopup());
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
}

TEST_F(Platform, theBackKeyClicksTheLastButtonOnceItsDelayIsOver) {
    Start();
    std::string clicks;
    const auto button = [&](char name, float delay) {
        const Handle<SceneObject> object = create("Back");
        // The object stays inactive while it is built, so its components wake with the delay
        // already set.
        object->setActive(false);
        // The name is captured by value, as the parameter is gone by the time of a click.
        object->add<Button>()->clicked.add([&clicks, name] { clicks += name; });
        object->add<BackHWMine>()->delayTimeReceiveBackKey = delay;
        object->setActive(true);
        return object;
    };
    button('a', 0);
    const Handle<SceneObject> later = button('b', 0.5f);
    // With the game's time stopped, the half second can only pass in real time, as it must for a
    // paused game.
    clock().setTimeScale(0);
    // The first press finds b last in line but still within its delay, and a is not clicked in its
    // place. The second clicks b, and the third, with b switched off, reaches a; hence "ba".
    PressBack();
    Wait(0.5f);
    PressBack();
    later->setActive(false);
    PressBack();
    EXPECT_EQ(clicks, "ba");
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());  // nobody was asked to leave the game
}

TEST_F(Platform, remindersCallThePlayerBackOnTheThirdDay) {
    Start();  // on the 5th at noon
    const auto planned = [] {
        std::string text;
        // Writes each reminder as its id, the day of the month and the time, in the order in which
        // they are planned.
        for (const Notification& one : services().notifications->planned())
            text += format("{0}@{1} ", one.id, one.when.write("d HH:mm"));
        return text;
    };
    // Both fall on the 8th, three days after the start on the 5th.
    EXPECT_EQ(planned(), "17@8 14:00 18@8 10:00 ");
    EXPECT_TRUE(services().notifications->planned()[0].text.starts_with("Quorvel\nUpgrade"));

    User().isUseNotification = false;
    // With the option off, planning again removes the two reminders above and adds none.
    LocalNotificationManager::InitAllNotifications();
    // An hour that has passed moves to the next day. It is already some seconds after noon, so 7
    // and 12 fall on the 6th and 18 still on the 5th.
    for (const int hour : {7, 12, 18}) LocalNotificationManager::PushNotiDaily({10601}, hour);
    EXPECT_EQ(planned(), "0@6 07:00 1@6 12:00 2@5 18:00 ");
}

TEST_F(Platform, memoryMustLieAboveTheThreshold) {
    // The free memory is given in bytes and the threshold in units of 1 << 20 bytes: 100 << 20 is
    // enough for 99 but not for 100, as equal is not above.
    const struct {
        std::int64_t free;
        int threshold;
        bool isEnough;
    } cases[] = {
        {100 << 20, 99, true}, {100 << 20, 100, false}, {0, -1, true}, {0, 0, false}, {1 << 20, -1, false}};
    for (const auto& one : cases) {
        profile.device.freeMemory = one.free;
        // The free memory belongs to the profile, which a session gets at its start, so each case
        // needs a new one.
        session.emplace(profile);
        EXPECT_EQ(TLWUtilities::isDeviceEnoughMemCapacity(one.threshold), one.isEnough) << one.free;
    }
}

/// A social network that answers at once, and keeps what was posted last.
struct Network : Friends {
    void signIn(const List<std::string>&, Handle<Object>, Replied answer) override {
        answer({outcome, text});
    }
    // The access is there whatever the outcome; what the player has allowed depends on the
    // permissions alone.
    const Access* access() const override { return &granted; }
    void activate() override {}
    void event(const std::string&, const Json&, const Json&) override {}
    void purchase(float, const std::string&, const Json&) override {}
    void signOut() override {}
    void share(const Link&, Handle<Object>, Replied answer) override { answer({outcome, text}); }
    void invite(const Invitation&, Handle<Object>, Replied answer) override { answer({outcome, text}); }
    void ask(const std::string& at, const List<Field>& fields, Handle<Object>, Replied answer) override {
        path = at;
        posted = fields;
        answer({outcome, text});
    }

    // The services own the new network, so the reference ends with the session or with the next
    // replacement.
    static Network& Install() {
        services().friends = std::make_unique<Network>();
        return static_cast<Network&>(*services().friends);
    }

    ServiceOutcome outcome = ServiceOutcome::Cancelled;
    std::string text;
    Access granted = {"token", "user", {"email"}};
    std::string path;
    List<Field> posted;
};

TEST_F(Platform, aLoginGrantsOnlyWhatThePlayerHasAllowed) {
    Start();
    Network& network = Network::Install();
    FacebookEventManager::CallQuickLogin();
    // The network's outcome is Cancelled at first, and such a login reports no event.
    EXPECT_TRUE(Calls("attribution.event af_login").empty());
    network.outcome = ServiceOutcome::Success;
    FacebookEventManager::CallQuickLogin();
    EXPECT_EQ(Calls("attribution.event af_login").size(), 1);
    EXPECT_FALSE(FacebookEventManager::isPublishPermissionGranted());
    // The permission is added on the network's side, and another login makes the game see it.
    network.granted.permissions.add("publish_to_groups");
    FacebookEventManager::CallQuickLogin();
    EXPECT_TRUE(FacebookEventManager::isPublishPermissionGranted());
}

TEST_F(Platform, thePlayerHearsHowSharingAndInvitingEnded) {
    Start();
    Network& network = Network::Install();
    const auto share = [] { FacebookEventManager::DoActionFeedAchievement(false, "Sharpshooter"); };
    const auto invite = [] { FacebookEventManager::facebookManager().OpenAppRequest(); };
    // The reply counts as well as the outcome: a share that succeeds but says it was cancelled
    // shows no message, and an invitation to "4,5,6" names 3 friends.
    const struct {
        std::function<void()> act;
        ServiceOutcome outcome;
        std::string reply, message;
    } cases[] = {{share, ServiceOutcome::Success, "{}", QUtil::GetString(5654)},
                 {share, ServiceOutcome::Failed, "", QUtil::GetString(5655)},
                 {share, ServiceOutcome::Success, R"({"cancelled":true})", ""},
                 {invite, ServiceOutcome::Success, R"({"to":"4,5,6"})", QUtil::ParseString(5653, 3)},
                 {invite, ServiceOutcome::Cancelled, R"({"cancelled":true})", QUtil::GetString(5652)},
                 {invite, ServiceOutcome::Failed, "", ""}};
    for (const auto& one : cases) {
        network.outcome = one.outcome;
        network.text = one.reply;
        one.act();
        // An empty text means that no box was showing, since TakeMessage returns it in that case.
        EXPECT_EQ(TakeMessage(), one.message) << one.reply;
        Wait(1);
    }
}

TEST(Screenshot, isTheNextFrameThatIsDrawnAndFailsWithoutAWindow) {
    struct RedWindow : Display {
        void draw() override {
            // Taking the list out while leaving an empty one behind means that each requested
            // picture is filled only once.
            for (const Still& still : std::exchange(drawing().stills(), {})) {
                still.into->setPixels(still.width, still.height,
                                      std::vector<Color32>(still.width * still.height, {255, 0, 0, 255}));
            }
        }
    } window;
    // The session is declared after the window, so it ends first and never holds a display that is
    // gone.
    Session session;
    Network& network = Network::Install();
    network.outcome = ServiceOutcome::Success;
    FacebookManager& manager = FacebookEventManager::facebookManager();
    List<ServiceOutcome> answers;
    manager.callbackTakeScreenshot = [&](const Friends::Reply& reply) { answers.add(reply.outcome); };
    const Handle<Component> owner = create("Owner")->add<FriendItemEvent>();

    owner->start(manager.TakeScreenshot("Look"));
    session.frames(20);
    // With no window nothing is drawn: the request fails, posts nothing and leaves no picture
    // waiting.
    EXPECT_EQ(answers, List<ServiceOutcome>{ServiceOutcome::Failed});
    EXPECT_TRUE(network.posted.empty() && drawing().stills().empty());

    session.setDisplay(&window);
    owner->start(manager.TakeScreenshot("Look"));
    // The frame that is not drawn yields no picture, so the request has to last until the next
    // one.
    session.frame(false);
    session.frame();
    EXPECT_EQ(answers, (List<ServiceOutcome>{ServiceOutcome::Failed, ServiceOutcome::Success}));
    EXPECT_EQ(network.path, "me/photos");
    ASSERT_EQ(network.posted.size(), 2);
    EXPECT_EQ(network.posted[1].value, "Look");
    Texture sent;
    // The first field holds the picture as PNG. Decoding it shows the size of the screen and the
    // red of the window.
    sent.setPng({network.posted[0].value.begin(), network.posted[0].value.end()});
    EXPECT_EQ(Vector2(sent.width(), sent.height()), input().screenSize());
    EXPECT_EQ(sent.pixels().back().r, 255);
}

TEST(FriendLists, tickedFriendsLeaveTheListAndTheOthersCloseUp) {
    Session session;
    const Handle<FriendItemEvent> list = create("List")->add<FriendItemEvent>();
    for (const char* id : {"1", "2", "3"}) {
        const Handle<FriendItem> cell = create(id, list->object())->add<FriendItem>();
        cell->friendName = create("Name", cell->object())->add<Label>();
        cell->checkboxChecked = create("On", cell->object());
        cell->checkboxUncheck = create("Off", cell->object());
        cell->Init(id, "name", "", FriendItem::kInvitableTab, 0);
        list->listFriendItem.add(cell);
    }
    list->Show();
    // The first friend is ticked, the second ticked and unticked again, so only "1" is left to
    // invite.
    for (const int clicked : {0, 1, 1}) list->listFriendItem[clicked]->OnClickFriendItem();
    EXPECT_EQ(FacebookEventManager::facebookManager().listToInvite, List<std::string>{"1"});
    // The ticked friend goes, and "3" moves up to the second place, 80 below the top.
    list->RefreshListInvitable();
    ASSERT_EQ(list->listFriendItem.size(), 2);
    EXPECT_EQ(list->listFriendItem[1]->friendId, "3");
    EXPECT_EQ(list->listFriendItem[1]->object().localPosition().y, -80);
}

TEST(FriendLists, anInvitedIdIsFoundOnlyAsAWhole) {
    FacebookFriendList friends;
    // "12" occurs inside "3123", so a plain search through the joined text would wrongly find it.
    friends.AddFriendIdToInvitedList("3123");
    friends.AddFriendIdToInvitedList(List<std::string>{"c", "d"});
    EXPECT_EQ(friends.strInvitedList, "3123;c;d");
    EXPECT_TRUE(friends.IsIdAvailableInInvitedList("c"));
    EXPECT_FALSE(friends.IsIdAvailableInInvitedList("12"));
}

}  // namespace
}  // namespace QProject
