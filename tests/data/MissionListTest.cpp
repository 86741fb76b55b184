/*
 * Follows a player's map while missions are won: a win frees its slot, and the first battle
 * waiting behind that slot moves in. The map (dicMission) and the queues (backupList) share their
 * slot numbers, so a test sets up both with Show and Queue and then calls system->missions. Each
 * step builds on the player that the step before has left, so the order of calls within a test
 * matters.
 */
#include <limits>

#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoopMission.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class MissionList : public PlayerTest {
protected:
    // Battle 12 is the only boss in the table, and the checkpoint, 100, lies just past the last
    // battle, 99.
    MissionList() {
        BattleConfig boss, last;
        boss.battleInfoID = 12;
        boss.type = "B";
        last.battleInfoID = 99;
        Fill(ConfigManager::instance().configBattle(), {boss, last});
        ConfigLoopMissionRecord loop;
        loop.CheckpointMission = 100;
        Fill(ConfigManager::instance().ConfigLoopMission(), {loop});
    }

    // Replaces the whole map but leaves the queues alone, so whoever shows a second map has to
    // clear backupList as well.
    void Show(std::initializer_list<std::pair<int, int>> missions) {
        User().dicMission.clear();
        for (const auto& [slot, battle] : missions) User().dicMission.set(slot, {battle, 0, 1});
    }
    void Queue(int slot, std::initializer_list<int> battles) {
        List<MisssionInfo> queue;
        for (const int battle : battles) queue.add({battle, 0, 1});
        User().backupList.set(slot, queue);
    }
};

TEST_F(MissionList, aWonMissionMakesRoomForTheNext) {
    Show({{3, 12}, {5, 13}});
    Queue(3, {15, 18});
    Queue(5, {16});
    User().dataPreviewRovivuTemp = "[4]";

    system->state.isGameResourceChanged = false;
    system->missions.RemoveMissionById(12);
    EXPECT_TRUE(system->state.isGameResourceChanged) << "or the next save would skip it";
    EXPECT_EQ(system->missions.GetDisplayMissions(), "15;13;");
    EXPECT_EQ(User().curLevelBossMission, 2);
    EXPECT_EQ(User().dataPreviewRovivu, "[4]");

    // The map stays as it is, but slot 5 has nothing left to wait for, and an empty queue loses
    // its entry.
    system->missions.RemoveMissionById(16);  // it only waited
    EXPECT_EQ(system->missions.GetDisplayMissions(), "15;13;");
    EXPECT_FALSE(User().backupList.contains(5));

    system->missions.RemoveMissionById(15);
    EXPECT_EQ(system->missions.GetDisplayMissions(), "18;13;");
    EXPECT_TRUE(User().backupList.empty());

    system->SetMissiontype(MissionType::FarmMode);
    system->missions.RemoveMissionById(-8);  // it would come before the first mission
    system->SetMissiontype(MissionType::RaidBoss_QV2);
    system->missions.RemoveMissionById(18);
    // In ascending order, though 16 was won before 15. Neither -8 nor 18, removed in the other
    // modes, is in it.
    EXPECT_EQ(User().battleCompleted.ListVal(), (List<int>{12, 12, 15, 16}));
    system->missions.RemoveMissionById(13);
    EXPECT_EQ(system->missions.GetHighestMissionID(), 18) << "it still tells how far the player is";
    EXPECT_EQ(system->missions.GetLowestMissionID(), std::numeric_limits<int>::max());
}

// The boss, 12, is not reported in any case. With one battle waiting, the lower of it and the
// other shown one is: 20 against 30 gives 20, 18 against 20 gives 18. With 20 and 21 waiting, 20
// wins even against 18.
TEST_F(MissionList, analyticsHearOfTheMainMission) {
    const struct {
        std::initializer_list<std::pair<int, int>> shown;
        std::initializer_list<int> queue;
        int reported;
    } cases[] = {{{{0, 11}, {1, 30}}, {}, 11},      {{{0, 23}, {1, 30}}, {}, 30},
                 {{{0, 12}, {1, 30}}, {}, 30},      {{{0, 12}}, {20}, 20},
                 {{{0, 12}, {1, 30}}, {20}, 20},    {{{0, 12}, {1, 18}}, {20}, 18},
                 {{{0, 12}, {1, 18}}, {20, 21}, 20}};
    for (const auto& one : cases) {
        Show(one.shown);
        User().backupList.clear();
        if (one.queue.size() > 0) Queue(0, one.queue);
        EXPECT_EQ(system->missions.GetHighestMissionId_ForTracking(), one.reported);
    }
}

// The check writes the flag both ways: 12 sets it and 13 takes it back.
TEST_F(MissionList, asksForARatingAfterSomeWins) {
    system->missions.CheckToShowRatingPopup(12);
    EXPECT_TRUE(system->features.isShowRate);
    system->missions.CheckToShowRatingPopup(13);
    EXPECT_FALSE(system->features.isShowRate);
    User().isRate5OK = true;
    system->missions.CheckToShowRatingPopup(18);
    EXPECT_FALSE(system->features.isShowRate);
}

}  // namespace
