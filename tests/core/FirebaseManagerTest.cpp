/*
 * Starts sessions whose services fail in different ways and checks what callers of the analytics
 * manager still get. Settings that fail to arrive only delay the callbacks, while a missing
 * service keeps them from being called but does not stop the crash notes.
 */
#include "services/analytics/FirebaseManager.h"

#include <gtest/gtest.h>

#include "core/definitions/GameState.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;
using QProject::GameState;
using Wrenkit::Vendors::FirebaseManager;

TEST(FirebaseManager, adsNeedNotWaitForSettingsThatNeverCome) {
    RunProfile profile;
    profile.services.remoteSettings = ServiceOutcome::Failed;
    Session session(profile);
    const Handle<FirebaseManager> manager = FirebaseManager::Instance();
    int calls = 0;
    FirebaseManager::OnInitDone([&] { ++calls; });
    // Nothing is called until frames have run.
    EXPECT_EQ(calls, 0);
    session.frames(5);
    EXPECT_EQ(calls, 1);
    // Once the manager is ready, a new callback runs at once, inside the call, without another
    // frame.
    FirebaseManager::OnInitDone([&] { ++calls; });
    EXPECT_EQ(calls, 2);
    // The flag is set although the fetch failed, so it means that waiting is over, not that
    // settings arrived.
    EXPECT_TRUE(manager->IsRCFetched);
}

TEST(FirebaseManager, crashReportsDoNotWaitForTheService) {
    RunProfile profile;
    profile.services.analytics = ServiceOutcome::Unavailable;
    Session session(profile);
    FirebaseManager::OnInitDone([] { FAIL() << "it never gets ready"; });
    FirebaseManager::CrashlyticsLog("the player has opened a door");
    // 77 is expected in the report as a bare number, next to a state written by its name.
    FirebaseManager::LogStateChanged(GameState::GAME_STATE_MAP, GameState(77));
    session.frames(5);
    const std::string report = services().crashNotes.report();
    for (const char* part : {"the player has opened a door", "GAME_STATE_MAP", "77"}) {
        EXPECT_NE(report.find(part), std::string::npos) << part;
    }
    EXPECT_FALSE(FirebaseManager::Instance()->IsRCFetched);
}

}  // namespace
