/*
 * Checks where a battle puts its player and which table its settings come from. The mission type
 * set on the system decides the table, and for a raid boss the record in the shared state decides
 * the row or the places. Tests therefore fill tables and state first, then set the type and ask.
 * Placing a real player also needs a prefab, which one fixture writes into a content folder of its
 * own.
 */
#include "battle/player/PlayerController.h"
#include "config/missions/ConfigBattle.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/system/SystemState.h"
#include "engine/base/Files.h"
#include "engine/object/Describe.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class MissionSelection : public PlayerTest {};

TEST_F(MissionSelection, raidBossPlayersTakeThePlacesNearestToIt) {
    for (const float x : {5.0f, 9.0f, 3.0f, 7.0f}) {
        auto place = Shared<ConfigPlayerPositionRecord>::make();
        place->PosX = x;
        system->state.raidbossplayerposlist.add(place);
    }
    // The places at 5 and 3 are the two nearest to the origin, yet they come back in list order
    // and not by distance.
    EXPECT_EQ(system->GetRaidBossPlayerPositions({}, 2), (List<Vector3>{{5, 0, 0}, {3, 0, 0}}));
    EXPECT_TRUE(system->GetRaidBossPlayerPositions({}, 0).empty());

    system->RemoveRaidBossPlayerPosition({9, 0, 0});
    EXPECT_EQ(system->state.raidbossplayerposlist.size(), 3);
    // The list shrinks from three to two to one, and the last call leaves that one in it.
    system->RemoveRaidBossPlayerPosition({5, 0, 0});
    system->RemoveRaidBossPlayerPosition({3, 0, 0});
    system->RemoveRaidBossPlayerPosition({7, 0, 0});  // the player stands there
    EXPECT_EQ(system->state.raidbossplayerposlist.size(), 1);
}

// Adds nothing to its base; the template written by the fixture names it as the player's
// component.
class PlacedPlayer : public PlayerController {};
DESCRIBE(PlacedPlayer, Component) {}

/// The game has nothing but a player to place.
class BattlePlayer : public PlayerTest {
protected:
    // The base gets the parameter, because the member of the same name is not built until the base
    // is finished.
    explicit BattlePlayer(const std::string& folder = createTemporaryFolder())
        : PlayerTest(WithPlayer(folder)), folder(folder) {}
    ~BattlePlayer() override { removePath(folder); }

    // Static, since it runs before any part of the object exists.
    static RunProfile WithPlayer(const std::string& folder) {
        createFolder(folder + "/Prefab/Player");
        writeFile(folder + "/Prefab/Player/Player.template.json",
                  R"({ "name": "Player", "PlacedPlayer": {} })");
        RunProfile profile;
        profile.contentFolder = folder;
        return profile;
    }

    std::string folder;
};

TEST_F(BattlePlayer, takesOneOfTheRaidBosssPlaces) {
    ConfigPlayerPositionRecord others, own;
    others.PlayerPosId = 1;
    own.PlayerPosId = 2;
    own.PosX = 8;
    Fill(ConfigManager::instance().configPlayerPos(), {others, own});
    system->state.raidbossInfo = Shared<RaidbossRecord>::make();
    // Only the place with id 2 is allowed, so the player must stand at 8 and not where the other
    // record lies.
    system->state.raidbossInfo->playerPosIds = {2};
    system->SetMissiontype(MissionType::RaidBoss);
    // Table, boss and mission type have to be there by now, as the position is read right after
    // this call without a frame between.
    system->Init();
    EXPECT_EQ(system->state.player->object().position(), Vector3(8, 0, 0));
}

TEST_F(MissionSelection, everyModeKeepsItsBattlesInATableOfItsOwn) {
    const auto battle = [](int id, int position) {
        BattleConfig row;
        row.battleInfoID = id;
        row.PlayerPos = std::uint16_t(position);
        return row;
    };
    Fill(ConfigManager::instance().configBattleRaidBoss(), {battle(70, 4)});
    Fill(ConfigManager::instance().configTowerMode(), {battle(1, 6)});

    system->SetMissiontype(MissionType::RaidBoss_QV2);
    system->state.raidbossInfo = Shared<RaidbossRecord>::make();
    system->state.raidbossInfo->battleId = 70;
    // Id 1 is asked for, but the boss's battleId of 70 picks the row.
    EXPECT_EQ(system->GetConfigByID(1)->PlayerPos, 4);  // whatever is asked for

    system->SetMissiontype(MissionType::Extreme);
    EXPECT_EQ(system->GetCurMissionSelect().battleInfoID, 1);
    EXPECT_EQ(system->GetPlayerPosIndex(), 6);
    system->SetMissiontype(MissionType::Endless);
    // Neither of the rows above has position 1, so this shows that no table of another mode is
    // used.
    EXPECT_EQ(system->GetPlayerPosIndex(), 1);
}

}  // namespace
