/*
 * Answers questions about the battle in progress from SystemState: whether it is over, which kind
 * of mission and map it is, and who stands near a point. The two setters also pass the change on,
 * to the battle's HUD or to listeners and the state machine.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- Of the battle ----------------------------------------------------------------------------------------

bool QSystem::IsGameEnd() const {
    return state.endBattle || state.isGameEnded;
}

void QSystem::SetIsWin(bool value) {
    state.isWin = value;
    // A loss is only recorded; the HUD and the pause button are touched by a win alone.
    if (!value) return;
    if (const auto hud = MainUIEvent::instance()) hud->SetLastHit();
    state.isHoldPauseButton = true;
}

Handle<RovivuBase> QSystem::boss() const {
    return state.listBosses.empty() ? nullptr : state.listBosses.first();
}

bool QSystem::MissionTypeChallangeMode() const {
    const MissionType mode = missiontype();
    return mode == MissionType::Normal || mode == MissionType::Extreme || mode == MissionType::EventShortTime;
}

bool QSystem::IsBeaconMode() const {
    // Such a mission also counts for MissionTypeChallangeMode, which accepts every Extreme one.
    return missiontype() == MissionType::Extreme && state.SubMissionType == SubMissionType::Pylon;
}

bool QSystem::IsInTrialSkinMode() const {
    return missiontype() == MissionType::TrialSkin;
}

bool QSystem::IsPlayLongRangeMap() const {
    return state.curSceneID == SceneID::Slum || state.curSceneID == SceneID::RailRoad;
}

bool QSystem::IsPlayLongRangeMapV2() const {
    return IsPlayLongRangeMap() || state.curSceneID == SceneID::ChinaTown ||
           state.curSceneID == SceneID::Biolab || state.curSceneID == SceneID::Harbour;
}

List<Handle<PlayerController>> QSystem::GetPlayersInRange(const Vector3& fromPoint, float radius) const {
    List<Handle<PlayerController>> near;
    for (const Handle<PlayerController>& player : state.players) {
        // Empty handles are skipped, and the edge counts as inside: an offset of (3, 0, 4) has
        // length 5 and is within a radius of 5.
        if (player && (player->object().position() - fromPoint).length() <= radius) near.add(player);
    }
    return near;
}

void QSystem::SetRovivuQuality(QProject::RovivuQuality value) {
    state.rovivuQuality = value;
    // Raised after the value is stored, so listeners that read the state find the new one. Setting
    // the same value again also raises it and reloads the map.
    changes.OnRovivuQualityChanged.raise();
    SwitchState(GameState::GAME_STATE_LOADING_MAP);
}

}  // namespace QProject
