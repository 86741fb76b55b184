// From a point of the map into its battle or mode.

#include <array>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/effects/ambient/MapDressing.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/Segments.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/QRecommend.h"
#include "flow/map/StartBattleNotification.h"
#include "flow/unlock/ModeUnlockFlow.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

/// Shows the screen where the player gets ready for it.
void ControlMapView::Battle(int idMark) {
    // A click that isn't taken changes nothing: the mission data, the view and the score stay as
    // they are.
    if (!TakesClicks()) return;
    // The mode is read once, so the stored mission data and the view that opens belong to the same
    // mode.
    const MissionType mode = system->missiontype();
    GUIManager::UIState()->UpdateMissionInfoData(mode, idMark);
    GUIManager::ShowView(GUIManager::GetViewTypeByMissionMode(mode));
    ControlResult::ResetScore();
}

// It presses the icon of the mission that asks for the least power, the same one the hand starts
// from. Without such a mission nothing happens.
void ControlMapView::PlayNextMission() {
    if (const Point mission = EasiestMission()) mission->OnClick();
}

// It needs automatic play and a mission number other than 0. The mode has to be set before
// `Battle`, which reads it back from the system.
void ControlMapView::QuickPlay() {
    const bool isBot = PlayerAutoPlay::ofMainPlayer()->isAutoProcessMission;
    if (!isBot || FastPlay::misID() == 0) return;
    system->SetMissiontype(MissionType::Normal);  // it may have looked at another mode before
    Battle(FastPlay::misID());
}

void ControlMapView::RaidBoss() {
    GUIManager::ShowView(GUIManager::GetViewTypeByMissionMode(system->missiontype()));
}

namespace {

// No point, or a point without a flow, counts as no download, so the caller goes on and opens the
// mode.
bool StartsDownload(const Handle<ControlPointMap2DCtrl>& point) {
    const Handle<ModeUnlockFlow> flow = point ? point->object().component<ModeUnlockFlow>() : nullptr;
    return flow && flow->TakesClickForDownload();
}

}  // namespace

// The download is asked about first: a click spent on it leaves score and mission data untouched.
// The 0 stands in for a mission number, as the mode is entered without choosing one on the map.
void ControlMapView::Battle_FarmMode() {
    if (StartsDownload(PointOf("Battle_FarmMode"))) return;
    ControlResult::ResetScore();
    GUIManager::UIState()->UpdateMissionInfoData(system->missiontype(), 0);
    RaidBoss();
}

void ControlMapView::TowerMode() {
    if (!StartsDownload(PointOf("TowerMode"))) GuiManager::ShowTowerInfoView();
}
void ControlMapView::CardSystem() {
    GuiManager::ShowCardInfoView();
}

void StartBattleNotification::ShowMe() {
    DailyQuestManager::CountBattleEntry();
    QSystem& system = *QSystem::instance();
    // Normal missions raise both counters, battles of the other modes just the second. Both are
    // raised before the state changes to loading.
    if (system.missiontype() == MissionType::Normal)
        system.segments.IncreaseTrackingTotalMainMissionPlayedCounter(1);
    system.segments.IncreasePlayingBattleCounter();  // some ads and offers come after so many
    system.SwitchState(GameState::GAME_STATE_LOADING_SENCE);
}

// --- Around a loading -------------------------------------------------------------------------------------

void ControlMapView::LoadingSceneStart() {
    if (system->state.curSceneID == SceneID::Map) return;
    system->SetSubMapState(SubMapState::MAP_STATE_NONE);
    QRecommend::Instance()->HideRecommend();
}

void ControlMapView::LoadingSceneEnd() {
    constexpr int kFramesWithoutClick = 10;
    // If the loading ends in frame 500, the counter is set to 510. This and the emptied list of
    // back buttons come before the check of the scene, so they hold for battles as well as for the
    // map.
    countFrameClick() = clock().frameNumber() + kFramesWithoutClick;
    system->state.listBtnBack.clear();
    if (system->state.curSceneID != SceneID::Map) {
        if (botexture) botexture->boTexture1();
        return;
    }
    // The points are rebuilt before the map is shown.
    Refresh();
    Show();
}

// --- A battle that never finished loading -----------------------------------------------------------------

/// The game ended meanwhile. It is reported once; a record that can't be read is dropped.
void ControlMapView::CheckLoadingFailedLastSession() {
    constexpr std::string_view kRecord = AppsflyerEventTracking::kOpenLoading;
    const std::string text = PlayerPrefs::GetString(kRecord);
    if (text.empty()) return;
    // The record goes before it is parsed, so an unreadable one isn't met again at the next start
    // and a good one isn't reported twice.
    PlayerPrefs::DeleteKey(kRecord);
    const Json record = Json::tryParse(text);
    // A missing number, one that can't be parsed and a plain 0 all end as 0, and the record is
    // dropped with a warning.
    const int mission = parseOr(record["af_mission_id"].asText(), 0);
    if (mission == 0) return log::warning("The record of the last loading can't be read: " + text);
    AppsflyerEventTracking::TrackEventLoadingEnd(mission, record["af_mission_type"].asText(),
                                                 record["af_loading_start_type"].asText(), "FAIL");
}

}  // namespace QProject
