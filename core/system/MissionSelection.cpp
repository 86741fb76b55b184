/*
 * Answers which battle is selected and where its players stand. The mission type decides which
 * table or manager is asked; GetCurMissionSelect gives the number of the battle, GetConfigByID its
 * record, and GetPlayerPosIndex and ResetPlayerPos build on both. For a raid the possible places
 * are kept in state.raidbossplayerposlist, from which the nearest to the boss are picked.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/scene/markers/TargetPositionRovivu.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigFarmMode.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/TowerInfoView.h"
#include "tools/FastPlay.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

namespace {

constexpr int kSpawnsByLevelInfo = 2;  // BattleConfig::SpawnV2 of battles that have a place of their own

MisssionInfo InfoOf(const Shared<BattleConfig>& battle) {
    return {battle->battleInfoID, 0, battle->idPosition};
}

/// "1.5;0;-3"
Vector3 ParsePosition(std::string_view text) {
    // Empty pieces are dropped, so "1;0;2;" is read as 1, 0, 2. Pieces after the third are
    // ignored, and fewer than three throw.
    const List<std::string> parts = split(text, ';', EmptyPieces::Drop);
    if (parts.size() < 3) throw FormatError("not a position: " + std::string(text));
    return {parse<float>(parts[0]), parse<float>(parts[1]), parse<float>(parts[2])};
}

Vector3 PlaceOf(const ConfigPlayerPositionRecord& record) {
    return {record.PosX, record.PosY, record.PosZ};
}

}  // namespace

// --- The battle -------------------------------------------------------------------------------------------

MisssionInfo QSystem::GetCurMissionSelect() {
    ConfigManager& tables = ConfigManager::instance();
    switch (missiontype()) {
        case MissionType::FarmMode:
            return InfoOf(FarmModeManager::GetCurBattleConfig());
        case MissionType::Extreme:
            return InfoOf(tables.configTowerMode()->GetConfigByID(TowerInfoView::CurTower(), missiontype()));
        default:
            // A number from FastPlay goes before the player's selection in the modes without a
            // case of their own. If no main mission has that number, the selection counts after
            // all.
            if (const int chosen = FastPlay::misID(); chosen != 0) {
                if (const Shared<BattleConfig> battle = missions.GetMainMissionBattleConfigById(chosen)) {
                    return {chosen, 0, battle->idPosition};
                }
            }
            return userData.GetDicByBattleId(state.curBattleIDSelect);
    }
}

// The number passed in matters for the tower and the main missions. A raid takes the number from
// raidbossInfo, and farming asks its manager for the current battle.
Shared<BattleConfig> QSystem::GetConfigByID(int battleId, MissionType mode) {
    ConfigManager& tables = ConfigManager::instance();
    switch (mode) {
        case MissionType::RaidBoss:
        case MissionType::RaidBoss_QV2:
            // Without information about the raid the number is looked up among the main missions.
            if (!state.raidbossInfo) break;
            return tables.configBattleRaidBoss()->GetConfigByID(state.raidbossInfo->battleId, true, mode);
        case MissionType::Extreme:
            return tables.configTowerMode()->GetConfigByID(battleId, mode);
        case MissionType::FarmMode:
            return FarmModeManager::GetCurBattleConfig();
        default:
            break;
    }
    return missions.GetMainMissionBattleConfigById(battleId);
}

// --- Places -----------------------------------------------------------------------------------------------

Shared<ConfigRovivu> QSystem::GetConfigRovivu() const {
    const bool isRaid = missiontype() == MissionType::RaidBoss || missiontype() == MissionType::RaidBoss_QV2;
    ConfigManager& tables = ConfigManager::instance();
    return isRaid ? tables.configRovivuRaidBoss() : tables.configRovivu();
}

// Gives the number under which a place is found within a scene. Apart from the fixed modes, the
// selected battle must be in the table of its mode, since its record is read directly.
std::uint16_t QSystem::GetPlayerPosIndex() {
    ConfigManager& tables = ConfigManager::instance();
    const MissionType mode = missiontype();
    // Endless and AR use place 1 and return before the selection is looked up, so they need no
    // selected battle.
    if (mode == MissionType::Endless || mode == MissionType::AR) return 1;

    const int battle = GetCurMissionSelect().battleInfoID;
    switch (mode) {
        case MissionType::Challenge:
            return tables.configBattleChallengeMode()->GetConfigByID(battle, mode)->PlayerPos;
        case MissionType::Extreme:
        case MissionType::RaidBoss_QV2:
            return GetConfigByID(battle)->PlayerPos;
        case MissionType::FarmMode:
            return tables.configBattleFarmMode()->GetRecordByBattleId(battle)->playerPositionId;
        default:
            // A player who can move overrides the table with the place he has moved to, so a reset
            // does not send him back to the first one.
            if (state.player && state.player->EnablePlayerMove) return state.player->PlayerMovePos;
            return missions.GetMainMissionBattleConfigById(battle)->PlayerPos;
    }
}

// Needs state.player and a selected battle with a record. It moves the marker and the body
// together, so that both keep their distance of kEyeHeight.
void QSystem::ResetPlayerPos() {
    ConfigManager& tables = ConfigManager::instance();
    const Shared<BattleConfig> battle = GetConfigByID(GetCurMissionSelect().battleInfoID);
    Vector3 place;
    // Such battles have their place as text in the level table, found by mission and not by scene.
    // This is tested before the mode, so it holds for a raid too.
    if (battle->SpawnV2 == kSpawnsByLevelInfo) {
        const auto level =
            tables.ConfigLevelInfo()->FirstWith(&ConfigLevelInfoRecord::Mission, battle->missionID);
        place = ParsePosition(level->PlayerPosition);
    } else {
        // PlaceRaidBossPlayers has already given out the places around the boss; a reset from the
        // table would undo that.
        if (missiontype() == MissionType::RaidBoss) return;
        const auto record =
            tables.configPlayerPos()->GetConfigBySceneId(int(state.curSceneID), GetPlayerPosIndex());
        if (!record) return;
        place = PlaceOf(*record);
    }
    TargetPositionRovivu::SetPos(place - Vector3{0, kEyeHeight, 0});
    state.player->object().setPosition(place);
    // After the move, so that the skill is set up with the player at the new place.
    state.player->SetupWindWallSkill();
}

// Keeps the nearest places in one pass. With 2 players and places at distances 5, 3 and 4, the
// list first holds 5 and 3, then 4 replaces 5. The result is not sorted by distance and has fewer
// entries than players if there are too few places.
List<Vector3> QSystem::GetRaidBossPlayerPositions(const Vector3& boss, int players) const {
    const auto isNearer = [&](const Vector3& a, const Vector3& b) {
        return (a - boss).squaredLength() < (b - boss).squaredLength();
    };
    List<Vector3> places;
    for (const Shared<ConfigPlayerPositionRecord>& record : state.raidbossplayerposlist) {
        const Vector3 place = PlaceOf(*record);
        if (places.size() < players) {
            places.add(place);
        } else if (!places.empty()) {
            Vector3& farthest = *std::max_element(places.begin(), places.end(), isNearer);
            if (isNearer(place, farthest)) farthest = place;
        }
    }
    return places;
}

void QSystem::RemoveRaidBossPlayerPosition(const Vector3& position) {
    List<Shared<ConfigPlayerPositionRecord>>& places = state.raidbossplayerposlist;
    if (places.size() <= RaidBossController::PlayerCount()) return;  // each player needs one
    for (int i = 0; i < places.size(); ++i) {
        // An exact comparison of floats works for a position that came from
        // GetRaidBossPlayerPositions, as both are made from the same record. One that was
        // calculated may match none, and then nothing is removed.
        if (PlaceOf(*places[i]) == position) {
            places.removeAt(i);
            return;
        }
    }
}

// Empty handles do not count as living, so a raid is lost when the players known here are dead. An
// empty list gives true as well.
bool QSystem::IsAllDead() const {
    for (const Handle<PlayerController>& player : state.players) {
        if (player && !player->isDead()) return false;
    }
    return true;
}

}  // namespace QProject
