/*
 * Checks the tables that place gifts, objects and the player in a scene. Spots are drawn from a
 * scene's rows without repeats until a round is used up, then a new round starts, so the tests
 * draw over many rounds to catch a repeat that chance might hide. Gift rewards are drawn by weight
 * instead, and the light rotation is parsed from text.
 */
#include <gtest/gtest.h>

#include <set>

#include "config/positions/ConfigEnvironmentPosition.h"
#include "config/positions/ConfigGiftRoute.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

TEST(SpotTable, givesEverySpotOnceARound) {
    Session session;
    ConfigGiftPosition gifts;
    // Gifts 1 and 2 lie at the same place but count as two spots, so a round in scene 5 has three
    // draws.
    gifts.LoadFromString("id\tscene\tx\ty\tz\n1\t5\t0\t0\t0\n2\t5\t0\t0\t0\n3\t5\t1\t0\t0\n4\t6\t0\t0\t0\n");
    for (int round = 0; round < 20; ++round) {
        std::set<int> drawn;
        for (int i = 0; i < 3; ++i) drawn.insert(gifts.GetRadomPosition(5)->ID);
        EXPECT_EQ(drawn, (std::set<int>{1, 2, 3}));
        EXPECT_EQ(gifts.GetRadomPosition(6)->ID, 4);
    }
    EXPECT_FALSE(gifts.GetRadomPosition(7));
}

TEST(SpotTable, objectsAtOnePlaceAreUsedUpTogether) {
    Session session;
    ConfigEnvironmentPosition objects;
    // Objects 1 and 2 share a place: drawing either uses up both, which leaves 3 as the second and
    // last draw of the round.
    objects.LoadFromString(
        "id\tscene\tx\ty\tz\ttype\n1\t5\t0\t0\t0\t7\n2\t5\t0\t0\t0\t2\n3\t5\t1\t0\t0\t1\n"
        "4\t6\t0\t0\t0\t0\n5\t6\t0.000001\t0\t0\t0\n");
    for (int round = 0; round < 20; ++round) {
        EXPECT_NE(objects.GetRadomPosition(5)->ID, 3);
        EXPECT_EQ(objects.GetRadomPosition(5)->ID, 3);
    }
    EXPECT_EQ(objects.GetRadomPosition(6)->ID, 4);
    // Places are compared without tolerance, so 0.000001 is enough to make object 5 a place of its
    // own.
    EXPECT_EQ(objects.GetRadomPosition(6)->ID, 5) << "close by is another place";
    EXPECT_EQ(objects.records[0]->typeEnviroment(), eEnvironment::FuelTank);
    EXPECT_EQ(objects.records[1]->typeEnviroment(), eEnvironment::EventObject);
}

TEST(ConfigGiftRouteReward, aZombieCarriesAGiftAsOftenAsAsked) {
    Session session;
    ConfigGiftRouteReward gifts;
    EXPECT_FALSE(gifts.GetRadomReward());
    gifts.LoadFromString("id\ttype\tvalue\tpercent\n1\t0\t5\t0\n2\t1\t5\t30\n3\t1\t5\t70\n");
    int often = 0;
    for (int i = 0; i < 1000; ++i) {
        // 99 succeeds each time and -1 never does.
        EXPECT_TRUE(gifts.GetRadomRovivuGiftReward(99));
        EXPECT_FALSE(gifts.GetRadomRovivuGiftReward(-1));
        const int id = gifts.GetRadomReward()->ID;
        EXPECT_NE(id, 1);
        often += id == 3;
    }
    // Weight 70 of 100 gives about 700 in 1000 draws. The standard deviation is about 14.5, so a
    // margin of 60 is roughly four of them and rarely fails by chance.
    EXPECT_NEAR(often, 700, 60);
}

TEST(ConfigPlayerPositionRecord, lightTurnsOnlyByThreeNumbers) {
    ConfigPlayerPositionRecord place;
    EXPECT_FALSE(place.GetModifiedLightRot());
    place.LightRot = "10;20";
    EXPECT_FALSE(place.GetModifiedLightRot());
    // Three parts are required, but a part that isn't a number counts as 0.
    place.LightRot = "10;x;30";
    EXPECT_EQ(place.GetModifiedLightRot(), (Vector3{10, 0, 30}));
}

}  // namespace
