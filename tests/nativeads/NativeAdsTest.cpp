/*
 * Checks how native ads load, show, refresh and retry, with the advert service replaced by one
 * whose calls are recorded. The NativeAds fixture opens the Skins placement by setting the flags
 * and remote switches itself; NativeAdsWithoutAds does the same with a service that fails. Show
 * puts a widget on the placement, and the tests then let frames pass and count the recorded calls.
 * Time is counted in frames, 60 to the second.
 */
#include <gtest/gtest.h>

#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/services/NativeAdverts.h"
#include "engine/services/Services.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/ads/native/NativeAdsPlacementController.h"
#include "tests/data/PlayerTest.h"

namespace QProject {
namespace {

/// A placement that is open, as if the ads were switched on.
class NativeAds : public PlayerTest {
protected:
    // The order matters: the placement data has to be in the manager before
    // InitNativeAdsPlacement, and the controller can be looked up only after that. The loop takes
    // references, so it switches on the manager's own entries.
    explicit NativeAds(RunProfile profile = {}) : PlayerTest(std::move(profile)) {
        manager = create("Ads")->add<NativeAdsManager>();
        manager->_placementDatas.add(load<NativeAdsPlacementData>("Config/Ads/Native/Skins"));
        session.frame();
        manager->InitNativeAdsPlacement();
        for (auto& [name, isOn] : manager->RemoteConfigs()) isOn = true;
        manager->IsInitialized = manager->_passFirstLoading = true;
        User().battleCompleted.Init({1, 10});
        placement = manager->Controllers.at("Skins");
    }
    /// Its widget, in a list.
    Handle<NativeAdsDisplayObject> Show() {
        // The copy stays inactive until its placement name is set, so the widget already knows its
        // placement when it wakes up.
        const Handle<SceneObject> widget =
            world().copyInactive(load<SceneObject>("Prefab/UI/NativeAds/Advert"), create("List"));
        const auto ad = widget->component<NativeAdsDisplayObject>();
        ad->_placementName = "Skins";
        widget->setActive(true);
        return ad;
    }
    // Counts the recorded calls that start with the given text, whatever arguments follow.
    static int CountCalls(std::string_view call) {
        int count = 0;
        for (const std::string& line : services().calls) count += line.starts_with(call);
        return count;
    }

    Handle<NativeAdsManager> manager;
    Handle<NativeAdsPlacementController> placement;
};

class NativeAdsWithoutAds : public NativeAds {
protected:
    NativeAdsWithoutAds() : NativeAds(Failing()) {}
    // Static because it runs before the base class is built, when there is no object to call it
    // on.
    static RunProfile Failing() {
        RunProfile profile;
        profile.services.adverts = ServiceOutcome::Failed;
        return profile;
    }
};

TEST_F(NativeAds, stayInvisibleInTheGame) {
    manager->IsInitialized = false;  // nothing ever starts them
    const auto ad = Show();
    ad->ForceRefresh();
    session.frames(30);
    EXPECT_TRUE(ad->IsInvisible.value());
    EXPECT_EQ(ad->_canvasGroup->alpha, 0);
    EXPECT_FALSE(ad->_canvasGroup->blocksTouches);
    EXPECT_EQ(CountCalls("nativeAdverts.load"), 0);
}

TEST_F(NativeAds, areReplacedEveryMinuteWhileTheyAreShown) {
    session.frame();  // the time of an ad that isn't there is over
    const auto ad = Show();
    // While no ad is there the widget takes no room in the list; once one is shown it counts in
    // the layout again.
    ad->LeaveOutWhileInvisible(ad->object());
    EXPECT_TRUE(ad->object().component<LayoutElement>()->ignoresLayout());
    session.frames(10);
    EXPECT_TRUE(placement->HasAd());
    EXPECT_FALSE(ad->IsInvisible.value());
    EXPECT_FALSE(ad->object().component<LayoutElement>()->ignoresLayout());
    EXPECT_EQ(CountCalls("nativeAdverts.load"), 1);
    // After 59 seconds the first ad still stands. Two more seconds pass the minute: a second one
    // is loaded and the old one given back.
    session.frames(59 * 60);
    EXPECT_EQ(CountCalls("nativeAdverts.load"), 1);
    session.frames(2 * 60);
    EXPECT_EQ(CountCalls("nativeAdverts.load"), 2);
    EXPECT_EQ(CountCalls("nativeAdverts.giveBack"), 1);

    ad->HoldTouches(true);
    session.frame();
    EXPECT_FALSE(ad->_canvasGroup->interactable);
    ad->HoldTouches(false);
    session.frame();
    EXPECT_TRUE(ad->_canvasGroup->interactable);

    // The switch is read again at the event, not when it is changed, so both steps are needed to
    // lock the placement.
    manager->RemoteConfigs().set("Enable", false);
    placement->HandleEvent(NativeAdsEvent::FetchRemoteConfigs);
    EXPECT_EQ(placement->Status, NativeAdsStatus::Locked);
    EXPECT_TRUE(ad->IsInvisible.value());
}

TEST_F(NativeAdsWithoutAds, areAskedForAgainAfterLongerAndLongerWaits) {
    session.frame();
    Show();
    // Three attempts fall into the first two seconds, as each wait is longer than the one before.
    session.frames(2 * 60);  // at once, after 0.5 and after 1.5 seconds
    EXPECT_EQ(placement->RetryCount, 3);
    session.frames(140 * 60);
    EXPECT_EQ(placement->RetryCount, NativeAdsPlacementController::MAX_RETRY_TIMES);
    // At the limit of retries another 200 seconds must not bring a further call.
    const int loads = CountCalls("nativeAdverts.load");
    session.frames(200 * 60);
    EXPECT_EQ(CountCalls("nativeAdverts.load"), loads) << "then only the next showing asks";
    // Hiding and showing the placement again allows one new attempt.
    placement->HandleEvent(NativeAdsEvent::PlacementHide);
    placement->HandleEvent(NativeAdsEvent::PlacementShow);
    session.frame();
    EXPECT_EQ(CountCalls("nativeAdverts.load"), loads + 1);
}

TEST_F(NativeAds, fillTheirWidget) {
    const auto ad = Show();
    ad->SetTitle("Twenty-five letters, then more");
    // The title is cut after 25 characters, and the dots come on top of them.
    EXPECT_EQ(ad->_adTitle->text(), "Twenty-five letters, then...");
    // Ratings of 0, below it or above five show five stars. 1.5 shows three: a full one, a half
    // one and an empty one.
    const std::pair<float, int> ratings[] = {{0, 5}, {-1, 5}, {7, 5}, {1.5f, 3}};  // with the empty one
    for (const auto& [rating, stars] : ratings) {
        ad->SetRating(rating);
        int shown = 0;
        for (const auto& star : ad->_adStars) shown += star->object().isActiveSelf();
        EXPECT_EQ(shown, stars) << rating;
    }
    // Holds for the last rating of the loop, 1.5, so that case has to stay at the end.
    EXPECT_EQ(ad->_adStars[1]->fillAmount(), 0.5f);
}

TEST_F(NativeAds, knowWhichEventsBeginTheirLoad) {
    struct Case {
        const char* condition;
        NativeAdsEvent event;
        List<int> data;
        bool isMet;
    };
    NativeAdsEndBattleEarlyCondition nearEnd;
    nearEnd._rovivuRemainingToTrigger = 3;
    const NativeAdsInLoadingCondition loading;
    const NativeAdsQuestCompletedCondition quests;
    // A timer below zero means that the ad on show may be replaced.
    placement->RefreshTimer = -1;
    using enum NativeAdsEvent;
    // Three zombies left meet the limit of 3 and four do not. An event without a number does not
    // count either.
    EXPECT_TRUE(nearEnd.IsValid(*placement, RovivuDead, {3}));
    EXPECT_FALSE(nearEnd.IsValid(*placement, RovivuDead, {4}));
    EXPECT_FALSE(nearEnd.IsValid(*placement, RovivuDead, {}));
    EXPECT_TRUE(loading.IsValid(*placement, WorldMapLoading, {}));
    EXPECT_TRUE(quests.IsValid(*placement, QuestCompleted, {}));
    EXPECT_TRUE(quests.IsValid(*placement, PlacementShow, {}));
    placement->RefreshTimer = 5;
    EXPECT_FALSE(quests.IsValid(*placement, PlacementShow, {})) << "the ad on show is to stay";
    // The prefix moves the placement into the event's space, where loading the world map no longer
    // triggers it but the first loading still does.
    placement->PlacementName = "EST_Skins";
    EXPECT_FALSE(loading.IsValid(*placement, WorldMapLoading, {})) << "outside of the event's space";
    EXPECT_TRUE(loading.IsValid(*placement, FirstLoading, {}));
}

}  // namespace
}  // namespace QProject
