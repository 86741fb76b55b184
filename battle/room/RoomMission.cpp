/*
 * Runs a mission in the player's room: once the game has started it searches for a floor, moves
 * the player's indicator there and later lets bonus zombies rise from it. Search asks the camera
 * in each frame and keeps the scanning display up to date. The flag isLooking ties the routines
 * together, as bonus zombies wait until it is false.
 */
#include "battle/room/RoomMission.h"

#include <algorithm>
#include <utility>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/player/PlayerController.h"
#include "battle/room/FlatFloor.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"

namespace QProject {

void RoomMission::Begin() {
    QSystem& system = *QSystem::instance();
    system.state.curBattleIDSelect = std::max(system.state.curBattleIDSelect, 1);
    system.state.isGameStarted = false;
    system.SetMissiontype(MissionType::AR);
    system.SwitchState(GameState::GAME_STATE_LOADING_SENCE);
}

bool RoomMission::IsLookingForFloor() {
    const Handle<RoomMission> mission = instance();
    return mission && mission->isLooking;
}

void RoomMission::created() {
    // A camera that is already set is kept; FlatFloor only fills the gap.
    if (!camera) camera = std::make_shared<FlatFloor>();
}

void RoomMission::started() {
    start(WelcomePlayer());
}

Routine RoomMission::WelcomePlayer() {
    const Handle<PlayerController> player = object().component<PlayerController>();
    // The mark of the floor stays where that is, and doesn't turn with the player.
    if (player->indicator) player->indicator->setParent(nullptr);
    while (!QSystem::instance()->state.isGameStarted) co_await nextFrame();
    player->StartRotate();  // nobody turns the device here: the view follows drags, as in other battles
    LookForFloor();
}

void RoomMission::LookForFloor() {
    // Ends a search that is still running, so that two don't drive the same camera and progress
    // bar.
    search.stop();
    search = start(Search());
}

Routine RoomMission::Search() {
    constexpr float kSecondsToRead = 1;
    const Handle<PlayerController> player = object().component<PlayerController>();
    // Raised before the first wait, because BringBonusRovivus checks it after calling
    // LookForFloor.
    isLooking = true;
    camera->LookForFloor();
    MainUIEvent::instance()->StartDetectPlane();
    MainUIEvent::instance()->ResetScanningProgressBar();
    SetShown(MainUIEvent::instance()->ScanningProgress, true);
    // Ends with a floor or when the countdown is over; in the second case the indicator goes to
    // the player's feet.
    while (!camera->Floor() && !MainUIEvent::instance()->detectPlane_Overtime) {
        const float progress = camera->Look(*player, TimeScaleManager::ScaleDeltaTime());
        MainUIEvent::instance()->UpdateScanningProgress(progress, false);
        MainUIEvent::instance()->UpdateDetectPlaneCountdown();
        co_await nextFrame();
    }
    // A room without a visible floor still has one where the player stands.
    const Vector3 feet = player->object().position() - Vector3{0, PlayerController::PlayerStandHeight, 0};
    if (player->indicator) player->indicator->setPosition(camera->Floor().value_or(feet));
    MainUIEvent::instance()->HighlightScanningProgressBar();
    MainUIEvent::instance()->StopDetectPlane();
    MainUIEvent::instance()->UpdateDetectPlaneCountdown();
    SetShown(player->indicator, true);
    // Lowered before the pause, so bonus zombies needn't wait while the full bar stays for another
    // second.
    isLooking = false;
    co_await seconds(kSecondsToRead);
    SetShown(MainUIEvent::instance()->ScanningProgress, false);
}

// --- Bonus zombies ----------------------------------------------------------------------------------------

void RoomMission::frame() {
    const Handle<Gameplay> battle = Gameplay::instance();
    // A new round starts only when the last one has ended and no search is on, for it would
    // restart that search.
    if (battle && !battle->ARRovivuQueue.empty() && !isLooking && !bonus.isRunning())
        bonus = start(BringBonusRovivus());
}

/// One by one, for all of them rise from the same place.
Routine RoomMission::BringBonusRovivus() {
    constexpr float kSecondsBetween = 2;
    LookForFloor();
    while (isLooking) co_await nextFrame();
    Gameplay& battle = *Gameplay::instance();
    const Handle<SceneObject> floor = object().component<PlayerController>()->indicator;
    float delay = 0;
    // The queue is emptied in one go, so frame doesn't bring the same zombies again; those queued
    // later get a round of their own. Three zombies get delays of 0, 2 and 4 seconds.
    for (const Shared<RovivuSpawned>& zombie : std::exchange(battle.ARRovivuQueue, {})) {
        // The spawns are started on the battle and not awaited, so this routine ends before the
        // last zombie has risen.
        battle.SpawnRovivuCoroutine.add(battle.start(battle.SpawnRovivuDelay(delay, zombie, floor)));
        delay += kSecondsBetween;
    }
}

DESCRIBE(RoomMission, Component) {}

}  // namespace QProject
