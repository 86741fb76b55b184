/*
 * Brings the game to its map with a player far enough for live events, and gives tests the means
 * to run one event, revisit the map and move the clock. LiveGame starts the game and writes the
 * player's progress. Run replaces the local events with a single one and visits the map so that
 * the controller picks it up. KeptLiveGame adds a save folder and Restart, which ends the session
 * and plays up to the map again.
 */
#pragma once

#include "config/events/LiveOpsTables.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/services/LocalServices.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "flow/unlock/EventFlows.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntro.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/RealTimeController.h"
#include "net/standin/StandIn.h"
#include "tests/outside/Outside.h"

namespace QProject {

/// The game on its map, for a player whom the live events are open to.
class LiveGame : public Outside {
protected:
    using Live = EventLiveOpsController;
    static constexpr int kWon = 32;
    static constexpr std::int64_t kDay = 86400;

    void SetUp() override {
        Start();
        ComeFar();
    }

    // Sets progress as if missions 1 to won were done, and marks the introductions as shown so
    // that they don't get in a test's way. Tests about an introduction turn its flag back.
    static void ComeFar(int won = kWon) {
        EventLiveOpsFlow::FirstShow = false;
        PopUp_ELO_LuckyWheelIntro::IntroShowed() = true;
        Game().isShowFirstPlay = false;
        User().battleCompleted.Init({1, won});
        User().HighestMissionWonId() = won;
        // Today counts as the day of the last gift.
        User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
        Game().SaveGameLocal();
    }
    void VisitMap() {
        Live::FetchEvent();
        // Runs frames until the events are checked, 5000 at most, and then goes on in either case.
        for (int i = 0; i < 5000 && Live::IsChecking(); ++i) session->frame();
        Wait(0.5f);
    }
    void Pass(double days) {
        StandIn::MoveClock(Span::fromDays(days));
        // The game needs some frames to notice the new time.
        Wait(1);
    }

    /// Just this event runs, for a week.
    void Run(EventID kind, const std::string& bundle, const std::string& name = "Event") {
        const auto event = Live::Event::make();
        event->EventName = name;
        // The start lies a day back, so the event is already running and has six of its seven days
        // left.
        event->EventStartTimeStamp = RealTimeController::Instance()->RealTimestampSec() - kDay;
        event->EventEndTimeStamp = event->EventStartTimeStamp + 7 * kDay;
        event->BundleConfigName = bundle;
        event->BundleIntro = "ELO_LuckyWheelIntro_1.qvobj";
        event->EventLiveOpsType = kind;
        event->IsLocal = true;
        // Replaces the whole list, so an event from an earlier Run is gone.
        Live::LocalEventNewUser.Set({event});
        Live::MissionUnlock() = kWon + 1;  // no others are planned
        VisitMap();
        Live::CurEventName() = name;
    }
    void RunSteps() { Run(EventID::EVENT_STEP_UP_PURCHASE, "ELO_StepUpPurchase_1.qvobj"); }
    void RunWheelOfFortune() { Run(EventID::EVENT_WHEEL_OF_FORTUNE, "ELO_WheelOfFortune_1.qvobj"); }

    static List<std::string> NamesOf(const Live::Events& events) {
        List<std::string> names;
        for (const auto& event : events) names.add(event->EventName);
        return names;
    }
};

/// The same, and what is stored outlasts the run.
class KeptLiveGame : public LiveGame {
protected:
    void SetUp() override {
        // The folder has to be in the profile before the game starts.
        profile.saveFolder = createTemporaryFolder();  // of the store's receipts
        LiveGame::SetUp();
    }
    void TearDown() override {
        // The session ends first, so that nothing uses the folder while it is removed.
        session.reset();
        removePath(profile.saveFolder);
    }

    /// The game ends without a goodbye, and is started again, some days later.
    void Restart(int days = 0) {
        // The preferences are read out while the old session lives and written back into the new
        // one before its first scene loads.
        OrderedMap<std::string, std::string> texts;
        OrderedMap<std::string, int> numbers;
        for (const auto& key : PlayerPrefs::KeysString()) texts.set(key, PlayerPrefs::GetString(key));
        for (const auto& key : PlayerPrefs::KeysInt()) numbers.set(key, PlayerPrefs::GetInt(key));
        // Read from the old session's clock, so days that a test has already let pass still count.
        profile.startDate = clock().nowUtc().addDays(days);
        // The old session is gone before the new one is built, so the two never exist together.
        session.reset();
        session.emplace(profile);
        for (const auto& [key, text] : texts) PlayerPrefs::SetString(key, text);
        for (const auto& [key, number] : numbers) PlayerPrefs::SetInt(key, number);
        scenes().load("Splash");
        for (int i = 0; i < 3000; ++i) {
            session->frame();
            if (Game().gameCurState() == GameState::GAME_STATE_MAP) break;
            const auto title = TransitionManager::Instance();
            // The title screen waits for a tap on Play, which is given whenever it asks.
            if (title && title->WaitsForPlay()) canvases().tap(title->BtnPlay->object());
        }
        // On failure this leaves only Restart; the calling test goes on.
        ASSERT_EQ(Game().gameCurState(), GameState::GAME_STATE_MAP);
        PopUp_ELO_LuckyWheelIntro::IntroShowed() = true;
        // Puts the unlocking mission past the last win again, as Run does, so that no further
        // events are planned.
        Live::MissionUnlock() = kWon + 1;
    }
};

}  // namespace QProject
