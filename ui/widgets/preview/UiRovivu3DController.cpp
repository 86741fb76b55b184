/*
 * Picks what the introduction of the chosen mission shows and hands it to the UiRovivu3D on its
 * screen. GetListIDZB rebuilds listIFZB from the mission tables and, on the way, notes in the
 * player's data which zombie kinds to introduce; Show then passes the list on as it stands. So the
 * list has to be fetched before the screen is shown, or the preview gets that of an earlier call.
 * Init comes before both, since Show and Hide skip the preview while its handle is empty.
 */
#include "ui/widgets/preview/UiRovivu3DController.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigMissionBeacon.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/UserRecords.h"
#include "engine/base/Format.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "ui/widgets/preview/UiRovivu3D.h"

namespace QProject {

namespace {

/// Kinds that the player knows come again now and then.
void NoteKindsToIntroduce(const OrderedSet<int>& zombies) {
    // Draws run from 0 to 99, so a kind that is already known is introduced again about one time
    // in ten.
    constexpr int kDraws = 100, kAgainFrom = 90;
    OrderedSet<int> kinds;
    for (const int id : zombies) kinds.add(QSystem::instance()->GetConfigRovivu()->GetRovivuType(id));
    for (const int kind : kinds) {
        // The brackets keep numbers apart in the joined string: kind 1 is looked for as [1] and
        // isn't found inside [12].
        const std::string token = format("[{0}]", kind);
        const bool comesAgain = sharedRandom().below(kDraws) >= kAgainFrom;
        if (comesAgain || User().dataPreviewRovivu.find(token) == std::string::npos)
            User().dataPreviewRovivuTemp += token;
    }
}

}  // namespace

void UiRovivu3DController::started() {
    LoadingManager::LoadingSceneStart().add(this, &UiRovivu3DController::OnSceneLoads);
}

void UiRovivu3DController::destroyed() {
    LoadingManager::LoadingSceneStart().remove(this, &UiRovivu3DController::OnSceneLoads);
}

Handle<SceneObject> UiRovivu3DController::Init() {
    const Handle<SceneObject> screen = GuiController::Init();
    uiRovivu3D = screen ? screen->component<UiRovivu3D>() : nullptr;
    return screen;
}

void UiRovivu3DController::Show(const Parameters& parameters) {
    if (uiRovivu3D) uiRovivu3D->Show(listIFZB);
    GuiController::Show(parameters);
}

void UiRovivu3DController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    if (uiRovivu3D) uiRovivu3D->Hide();
}

const List<PreviewZBInfo>& UiRovivu3DController::GetListIDZB() {
    // List and noted kinds are both emptied before the first early return, so a mission without a
    // battle or rows keeps nothing of the previous one.
    listIFZB.clear();
    User().dataPreviewRovivuTemp.clear();
    QSystem& system = *QSystem::instance();
    const Shared<BattleConfig> battle = system.GetConfigByID(system.GetCurMissionSelect().battleInfoID);
    if (!battle) return listIFZB;
    const MissionType mode = system.missiontype();
    const auto table = mode == MissionType::Sniper              ? Tables().configMissionSniper()
                       : mode == MissionType::TrialMissionEvent ? Tables().configMissionTrialEvent()
                                                                : Tables().GetConfigMission(battle->SpawnV2);
    const auto rows = table ? table->GetAllConfigByMission(battle->missionID) : nullptr;
    if (!rows) return listIFZB;
    if (system.IsBeaconMode()) {
        const auto beacons = Tables().ConfigMissionBeacon()->GetConfigByMission(battle->lightmap);
        if (!beacons.empty()) listIFZB.add(PreviewZBInfo(beacons.first()->ID));
    }
    OrderedSet<int> zombies;
    for (const auto& row : *rows) {
        // Rows with a Number of 0 add no zombie, and an id that several rows share is kept once.
        if (row->Number != 0) zombies.add(row->IDRovivu);
    }
    if (battle->bossID != 0) zombies.add(battle->bossID);
    NoteKindsToIntroduce(zombies);
    return listIFZB;
}

DESCRIBE(UiRovivu3DController, GuiController) {}

}  // namespace QProject
