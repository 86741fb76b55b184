/*
 * Checks what happens when a player enters the game: the entry is counted once for each press of
 * Play, equipment is put right, and sessions are counted per day. The trigger acts only while its
 * flag is raised and uses the flag up, so further calls do nothing.
 */
#include "core/system/SystemState.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class EnterGame : public PlayerTest {};

TEST_F(EnterGame, happensOnceForEachPlay) {
    User().inventory = {{12, 1}};
    // Slot 0 holds gun 15, but the inventory has just gun 12, which must take its place.
    User().equipedItems = {{0, 15}};
    User().fbid = "friend";
    EXPECT_EQ(system->Get3rdId(), "friend");
    const int before = User().enterGameCounter;
    system->CallEnterGameTrigger();
    EXPECT_EQ(User().enterGameCounter, before) << "nobody has pressed Play";

    system->state._callEnterGameTrigger = true;
    system->CallEnterGameTrigger();
    // The second call finds the flag already used, so the counter rises by one and not by two.
    system->CallEnterGameTrigger();
    EXPECT_EQ(User().enterGameCounter, before + 1);
    EXPECT_EQ(system->features.trk_totalSessionPerDay, 1);
    EXPECT_TRUE(system->state.isClickPlay);
    EXPECT_EQ(User().equipedItems.at(0), 12) << "a gun that the player doesn't own";
    EXPECT_EQ(ServerConfigManager::IsEnableMailBox(), system->isNetworkAvailable());
}

TEST_F(EnterGame, isCountedAnewEachDay) {
    FeatureState& features = system->features;
    // -1 means that no day has begun yet; a call with 0 entries must leave it so.
    features.trk_timeSpanToEnterGame = -1;
    features.trk_totalSessionPerDay = 0;
    const auto countAfter = [&](int entries) {
        system->IncreaseTrackingSessionPerDay(entries);
        return features.trk_totalSessionPerDay;
    };
    EXPECT_EQ(countAfter(0), 0);
    EXPECT_EQ(features.trk_timeSpanToEnterGame, -1);
    EXPECT_EQ(countAfter(1), 1);
    EXPECT_EQ(countAfter(1), 2);
    // Moves the stored beginning back by a day, as if the last entry had been yesterday.
    features.trk_timeSpanToEnterGame -= Span::kPerDay;
    EXPECT_EQ(countAfter(1), 1);
    // Were the beginning not renewed, this entry would also look like a new day and give 1.
    EXPECT_EQ(countAfter(1), 2) << "the new day has its own beginning";
}

}  // namespace
