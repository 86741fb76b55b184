/*
 * Checks the services of a session by asking for something, running frames and comparing what came
 * back. A profile decides beforehand how a service will behave, so it has to be filled in before
 * the session is made from it. Answers are mostly gathered in one string, which checks their
 * number and order along with their content. They arrive in later frames and not within the
 * request, which several tests check by looking before the next frame. The last test needs a
 * process that really dies, and reads the report that the following session leaves.
 */
#include "engine/services/Services.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/services/Account.h"
#include "engine/services/Adverts.h"
#include "engine/services/Analytics.h"
#include "engine/services/Attribution.h"
#include "engine/services/Consent.h"
#include "engine/services/Friends.h"
#include "engine/services/Notifications.h"
#include "engine/services/Purchases.h"
#include "engine/services/RemoteSettings.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

/// Notes each notice of an advert with the frame in which it came.
struct AdvertLog {
    // The listeners keep the address of this log, so it must not be moved or copied, nor end while
    // notices can still come. A notice in frame 1 adds, for example, "loaded1 ".
    explicit AdvertLog(Adverts& adverts) {
        const auto listen = [this](Event<const Advert&>& event, const char* name) {
            event.add(
                [this, name](const Advert&) { text += name + std::to_string(clock().frameNumber()) + " "; });
        };
        listen(adverts.loaded, "loaded");
        listen(adverts.loadFailed, "loadFailed");
        listen(adverts.displayed, "displayed");
        listen(adverts.displayFailed, "displayFailed");
        listen(adverts.rewarded, "rewarded");
        listen(adverts.hidden, "hidden");
    }
    std::string text;
};

TEST(Services, AdvertsGoTheirWay) {
    // In the first case the advert is displayed in frame 2 and hidden in frame 122, with the
    // reward one frame earlier. The interstitial goes the same way without a reward, and so does a
    // rewarded advert that was cancelled. When loading fails, nothing is displayed and each of the
    // three requests to show is answered by displayFailed.
    const struct {
        ServiceOutcome outcome;
        bool isRewarded;
        const char* notices;
    } cases[] = {
        {ServiceOutcome::Success, true,
         "displayFailed1 loaded1 displayed2 rewarded121 hidden122 displayFailed201 "},
        {ServiceOutcome::Success, false, "displayFailed1 loaded1 displayed2 hidden122 displayFailed201 "},
        {ServiceOutcome::Cancelled, true, "displayFailed1 loaded1 displayed2 hidden122 displayFailed201 "},
        {ServiceOutcome::Failed, true, "displayFailed1 loadFailed1 displayFailed2 displayFailed201 "},
        {ServiceOutcome::Unavailable, true, "displayFailed1 loadFailed1 displayFailed2 displayFailed201 "},
    };
    for (const auto& [outcome, isRewarded, notices] : cases) {
        RunProfile profile;
        profile.services.adverts = outcome;
        Session session(profile);
        Adverts& adverts = isRewarded ? *services().rewardedAdverts : *services().interstitials;
        AdvertLog log(adverts);
        // Nothing is loaded yet, so this request fails in frame 1 although the load is asked for
        // before that frame runs.
        adverts.show("unit");
        adverts.load("unit");
        session.frame();
        adverts.show("unit");
        session.frames(199);
        // Frame 200 has passed by now. The advert was used up by its showing, so without another
        // load this fails in frame 201.
        adverts.show("unit");
        session.frame();
        EXPECT_EQ(log.text, notices);
    }
}

TEST(Services, APurchaseHasOneAnswer) {
    const std::string folder = createTemporaryFolder();
    RunProfile profile;
    profile.services.catalogueFile = folder + "/products.json";
    writeFile(profile.services.catalogueFile,
              R"([{"id":"gold","priceText":"4,99 €","price":"4.99","currency":"EUR"}])");
    Session session(profile);
    Purchases& purchases = *services().purchases;
    // The catalogue isn't known at once: the same question finds the product after some frames.
    EXPECT_FALSE(purchases.product("gold"));

    std::string answers;
    const auto buy = [&](const char* id) {
        purchases.buy(id, nullptr, [&answers, id](ServiceOutcome outcome) {
            // An answer is the id with its sign, so the text shows who was answered, how and in
            // which order.
            answers += id + std::string(outcome == ServiceOutcome::Success ? "+" : "-");
        });
    };
    buy("");
    buy("gold");
    // This comes while "gold" is still being bought, so it is refused, and the refusal overtakes
    // the answer to "gold". Read "-cash-gold+" as "-", "cash-", "gold+".
    buy("cash");
    session.frames(60);
    EXPECT_EQ(answers, "-cash-gold+");
    // With no other purchase under way the same id succeeds, which shows that the refusal was due
    // to the timing.
    buy("cash");
    session.frames(60);
    EXPECT_EQ(answers, "-cash-gold+cash+");

    ASSERT_TRUE(purchases.product("gold"));
    EXPECT_EQ(purchases.product("gold")->priceText, "4,99 €");
    // The purchase went through although the catalogue doesn't list this id: a product without an
    // entry merely has no price to show.
    EXPECT_FALSE(purchases.product("cash"));
    removePath(folder);
}

TEST(Services, CallsBeforeTheStartAreKept) {
    for (const bool isAvailable : {true, false}) {
        RunProfile profile;
        profile.services.analytics = isAvailable ? ServiceOutcome::Success : ServiceOutcome::Unavailable;
        Session session(profile);
        Analytics& analytics = *services().analytics;
        std::string answers;
        const auto note = [&](bool ready) { answers += ready ? "yes " : "no "; };
        // Asked before the service has started. The question and the two events wait, and are
        // answered or passed on once the start is decided.
        analytics.whenReady(nullptr, note);
        analytics.event("first", Json().set("n", 1).set("x", 0.5).set("t", "a"));
        analytics.event("second");
        EXPECT_TRUE(services().calls.empty());
        session.frames(2);
        const List<std::string> expected = {R"(analytics.event first {"n":1,"x":0.5,"t":"a"})",
                                            "analytics.event second"};
        // When the service is available the events come out in the order they were made, and
        // otherwise they are dropped.
        EXPECT_EQ(services().calls, isAvailable ? expected : List<std::string>());

        analytics.whenReady(nullptr, note);
        // Even when the outcome is known, the answer waits for a frame, so the text is still the
        // one from before the call.
        EXPECT_EQ(answers, isAvailable ? "yes " : "no ");
        session.frames(2);
        EXPECT_EQ(answers, isAvailable ? "yes yes " : "no no ");
    }
}

TEST(Services, SigningInNeedsAnAccount) {
    for (const char* name : {"", "Ann"}) {
        RunProfile profile;
        profile.services.accountName = name;
        Session session(profile);
        Account& account = *services().account;
        std::optional<bool> answer;
        account.signIn(nullptr, [&](bool isSignedIn) { answer = isSignedIn; });
        EXPECT_FALSE(account.isSignedIn());
        session.frame();
        // This also fails if no answer came, because an empty optional equals neither true nor
        // false.
        EXPECT_EQ(answer, account.isSignedIn());
        EXPECT_EQ(account.name(), name);
        // An account has an id exactly while it is signed in.
        EXPECT_EQ(account.id().empty(), !account.isSignedIn());
        account.signOut();
        EXPECT_EQ(account.id(), "");
    }
}

TEST(Services, RemoteTextsCountOnceActive) {
    RunProfile profile;
    profile.services.remoteValues = {{"a", "remote"}};
    Session session(profile);
    RemoteSettings& remote = *services().remoteSettings;
    remote.setDefaults({{"a", "default"}, {"b", "default"}});
    bool wasFetched = false;
    remote.fetch(nullptr, [&](bool success) { wasFetched = success; });
    session.frame();
    EXPECT_TRUE(wasFetched);
    // Fetching alone changes no text; the default stays until the values are activated.
    EXPECT_EQ(remote.text("a"), "default");
    remote.activate(nullptr, {});
    // "a" comes from the remote values, "b" falls back to its default, and "c", which neither of
    // them knows, adds nothing.
    EXPECT_EQ(remote.text("a") + remote.text("b") + remote.text("c"), "remotedefault");
}

TEST(Services, PlannedNotificationsAreAList) {
    Session session;
    Notifications& notifications = *services().notifications;
    const Date now = clock().now();
    // The second plan with id 17 replaces the first, 18 lies in the past and isn't taken, and 19
    // is cancelled again. Cancelling the unknown 99 does nothing, so one is left.
    notifications.plan({17, "a", "old", now.addDays(3)});
    notifications.plan({17, "a", "new", now.addDays(2)});
    notifications.plan({18, "a", "past", now.addSeconds(-1)});
    notifications.plan({19, "a", "b", now.addDays(1)});
    notifications.cancel(19);
    notifications.cancel(99);
    ASSERT_EQ(notifications.planned().size(), 1);
    EXPECT_EQ(notifications.planned()[0].text, "new");
}

TEST(Services, OthersAnswerOnceAndNeverToTheDead) {
    Session session;
    const Handle<SceneObject> gone = create("gone");
    std::string answers;
    services().friends->share({"address", "title", ""}, nullptr, [&](const Friends::Reply& reply) {
        answers += reply.outcome == ServiceOutcome::Cancelled ? "c" : "?";
    });
    services().consent->showFormIfRequired(nullptr,
                                           [&](const std::string& error) { answers += "[" + error + "]"; });
    // This answer is tied to an object that is destroyed before the next frame, so it must never
    // come. The two requests with nullptr are tied to nothing and are answered.
    services().consent->update(gone, [&](const std::string&) { answers += "gone"; });
    destroy(gone);
    EXPECT_EQ(answers, "");
    session.frames(3);
    EXPECT_EQ(answers, "c[]");
}

TEST(CrashNotes, OutliveTheProcessThatCrashed) {
    const std::string folder = createTemporaryFolder();
    RunProfile profile;
    profile.headless = false;
    profile.saveFolder = folder;
    // The fork comes before there is a session here, so the child builds its own and shares none
    // with the parent.
    const pid_t child = fork();
    if (child == 0) {
        log::theLog().setPrinting(false);
        Session session(profile);
        // Only the last 200 of the 30'000 notes are kept, 29'800 to 29'999. With the one line for
        // the state, whose second value replaced the first, the report has 201 lines. The line
        // break within a note becomes a space, so that each note stays one line.
        for (int i = 0; i < 30'000; ++i) services().crashNotes.note("line\n" + std::to_string(i));
        services().crashNotes.set("state", "MAP");
        services().crashNotes.set("state", "BATTLE");
        // Leaves without running destructors, so the session has no chance to end well.
        _exit(1);
    }
    waitpid(child, nullptr, 0);
    const std::string report = folder + "/crash-report.txt";
    {
        Session session(profile);
        services();
        const List<std::string> lines = splitLines(readText(report), EmptyPieces::Drop);
        ASSERT_EQ(lines.size(), 201);
        EXPECT_EQ(lines[0], "line 29800");
        EXPECT_EQ(lines[200], "state = BATTLE");
    }
    // Gone before the next run, so that a report found then could only be a new one. The session
    // just closed ended in the normal way and gives no cause for one.
    removePath(report);
    {
        Session session(profile);
        services();
        EXPECT_FALSE(fileExists(report)) << "the last run ended well";
    }
    removePath(folder);
}

}  // namespace
}  // namespace engine
