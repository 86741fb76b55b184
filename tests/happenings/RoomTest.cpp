/*
 * Plays missions set in the player's own room, where zombies come only after a floor has been
 * found. One test follows the search and its display, one lets the bot play the whole mission, and
 * one swaps in a camera that finds nothing. The battle, the display and the room mission are
 * watched side by side, since each has to wait for the search.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/gauges/ARScoreUI.h"
#include "battle/room/RoomMission.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A mission in the player's own room.
class RoomMissions : public SceneBattle {
protected:
    static MainUIEvent& Hud() { return *MainUIEvent::instance(); }
};

TEST_F(RoomMissions, nothingComesBeforeAFloorIsFound) {
    Begin(1, MissionType::AR);
    EXPECT_TRUE(Hud().btnFireAR->isActive());
    EXPECT_FALSE(Hud().ObjsToHideInARBattle.first()->isActive());
    Wait(1.3f);
    // The search takes 2.5 seconds in all: 1.3 of them are 52 percent, and about 1.2 remain for
    // the wait below.
    EXPECT_EQ(Hud().ScanningText->text(), "Looking for a floor 52%");
    EXPECT_TRUE(Hud().DetectPlaneCountdown->isActive());
    EXPECT_EQ(Battle().currRovivuAlive, 0);
    EXPECT_NEAR(Until([] { return !RoomMission::IsLookingForFloor(); }), 1.2, 0.2);
    // The display needs a frame to show what the search has just found.
    session.frame();
    EXPECT_EQ(Hud().ScanningText->text(), "Floor found 100%");
    EXPECT_FALSE(Hud().DetectPlaneCountdown->isActive());
    EXPECT_TRUE(State().player->indicator->isActive());
    EXPECT_LT(Until([] { return Battle().currRovivuAlive > 0; }), 15);
    Wait(0.2f);
    EXPECT_TRUE(Hud().targetCrosshairParent->isActive());
    EXPECT_EQ(Hud().rovivuListWithTargetCrosshair.size(), 1);
}

TEST_F(RoomMissions, theBotPlaysOneToItsEnd) {
    Begin(1, MissionType::AR);
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = true;
    bot->profile.AccuracyRatio = 90;
    EXPECT_LT(Until([] { return !Battle().ARRovivuQueue.empty(); }, 400), 400);
    // Those of the last wave rise where the floor is.
    const Handle<SceneObject> floor = State().player->indicator;
    // Waits for the search before the last wave to end: the floor is marked and nobody is left in
    // the queue.
    Until([&] {
        return !RoomMission::IsLookingForFloor() && floor->isActive() && Battle().ARRovivuQueue.empty();
    });
    const int before = Battle().countZb;
    Until([&] { return Battle().countZb > before; }, 10);
    // The newest zombie stands last in the list, so this is the one whose arrival just raised the
    // count.
    const Handle<RovivuBase> risen = QSystem::instance()->RovivuPool()->zombiesSpawned.last();
    // Heights are set to zero, because someone who is still rising may be below the floor.
    EXPECT_LT(distance(risen->object().position().withY(0), floor->position().withY(0)), 1);

    EXPECT_LT(Until([] { return Battle().HasOutcome(); }, 200), 200);
    EXPECT_TRUE(Battle().showwingame);
    EXPECT_EQ(Battle().countZb, Battle().totalRovivu);
    // The score display may be switched off by now, so inactive objects are searched too.
    EXPECT_GT(world().first<ARScoreUI>(Include::Inactive)->GetCurrentScore(), 0);
}

TEST_F(RoomMissions, aCameraThatFindsNothingHoldsNobodyUp) {
    struct Blind : RoomCamera {
        // Never makes any progress and never has a floor to offer.
        void LookForFloor() override {}
        float Look(const PlayerController&, float) override { return 0; }
        std::optional<Vector3> Floor() const override { return {}; }
    };
    Begin(1, MissionType::AR);
    RoomMission::instance()->camera = std::make_shared<Blind>();
    // Begin has already started a search with the other camera, so it is started anew with this
    // one.
    RoomMission::instance()->LookForFloor();
    // The search gives up after 60 seconds and the mission goes on without a floor. The limit of
    // 70 keeps that apart from a search that never ends.
    EXPECT_NEAR(Until([] { return !RoomMission::IsLookingForFloor(); }, 70), 60, 0.5);
    EXPECT_LT(Until([] { return Battle().currRovivuAlive > 0; }), 15);
}

}  // namespace QProject
