/*
 * Serves the parts of the battle screen for battles in the player's room: the marks on zombies in
 * the first wave, the bar for the search for a floor and the countdown of that search. The bar
 * follows UpdateScanningProgress until HighlightScanningProgressBar locks it at full, and
 * ResetScanningProgressBar unlocks it. StartDetectPlane only sets the timer;
 * UpdateDetectPlaneCountdown does the counting and shows or hides the widgets.
 */
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/aim/AutoTargetCrosshair.h"
#include "battle/player/PlayerController.h"
#include "battle/room/RoomMission.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Queries.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace QProject {

void MainUIEvent::HideObjsForARBattle() {
    for (const Handle<SceneObject>& thing : ObjsToHideInARBattle) SetShown(thing, false);
}

/// In the first wave each zombie is marked, until the player has learned to look around for them.
void MainUIEvent::UpdateTargetCrosshairForFirstARWave() {
    const Handle<Gameplay> battle = Gameplay::instance();
    // Waves count from 0. Without a battle the marks are hidden too.
    const bool isFirst = battle && battle->currWaveBattle == 0;
    SetShown(targetCrosshairParent, isFirst);
    if (!isFirst) return;
    for (const auto& [uuid, mark] : rovivuListWithTargetCrosshair) {
        if (mark) mark->UpdateTargetPosition();
    }
}

void MainUIEvent::ResetBtnOnClick() {
    if (const Handle<RoomMission> mission = RoomMission::instance()) mission->LookForFloor();
}

// --- The camera looks for a floor -------------------------------------------------------------------------

namespace {

constexpr int kTextScanning = 5556, kTextFound = 5563, kTextHint = 5550;

/// Blinks while the bar is highlighted.
Handle<TweenComponent> BlinkOf(const Handle<ProgressBar>& bar) {
    return bar && bar->fill ? bar->fill->object().component<TweenComponent>() : nullptr;
}

}  // namespace

// Takes a share from 0 to 1 and writes it as a whole percentage: 0.456 becomes 46%. Halves go to
// the even number, so 0.125 gives 12%.
void MainUIEvent::ShowScanning(float value, int text) {
    constexpr float kPercent = 100;
    if (ScanningProgress) ScanningProgress->setValue(value);
    if (ScanningText)
        ScanningText->setText(format("{0} {1}%", QUtil::GetString(text), int(roundEven(value * kPercent))));
}

// Once a floor is found, late updates are dropped so they can't pull the bar back from full;
// forceUpdate gets past that lock.
void MainUIEvent::UpdateScanningProgress(float value, bool forceUpdate) {
    if (forceUpdate || canUpdateScanningProgressBar) ShowScanning(value, kTextScanning);
}

void MainUIEvent::HighlightScanningProgressBar() {
    canUpdateScanningProgressBar = false;
    ShowScanning(1, kTextFound);
    if (const Handle<TweenComponent> blink = BlinkOf(ScanningProgress)) {
        blink->setEnabled(true);
        blink->playForward();
        blink->reset();
    }
}

void MainUIEvent::ResetScanningProgressBar() {
    canUpdateScanningProgressBar = true;
    ShowScanning(0, kTextScanning);
    if (const Handle<TweenComponent> blink = BlinkOf(ScanningProgress)) {
        blink->reset();
        blink->setEnabled(false);
    }
}

void MainUIEvent::StartDetectPlane() {
    constexpr float DETECT_PLANE_TIME = 60;
    detectPlane_Timer = DETECT_PLANE_TIME;
    detectPlane_Overtime = false;
}

// A timer of 0 means that no search runs, so the next UpdateDetectPlaneCountdown hides the
// countdown. detectPlane_Overtime keeps its value.
void MainUIEvent::StopDetectPlane() {
    detectPlane_Timer = 0;
}

void MainUIEvent::UpdateDetectPlaneCountdown() {
    const bool isRunning = detectPlane_Timer > 0;
    // Acts only when the state changes, so the hint's tweens start once per search and not in
    // every call.
    if (DetectPlaneCountdown && DetectPlaneCountdown->isActiveSelf() != isRunning) {
        DetectPlaneCountdown->setActive(isRunning);
        const Handle<SceneObject> hint = isRunning ? DetectPlaneCountdown->find("Hint2") : nullptr;
        if (hint) {  // it comes by itself when the search takes long
            hint->component<Label>()->setText(QUtil::GetString(kTextHint));
            playTweens(*hint);
        }
    }
    // Done in every call, whether or not a search runs.
    if (playerCtrl) SetShown(playerCtrl->indicator, false);
    if (!isRunning) return;
    detectPlane_Timer -= TimeScaleManager::ScaleDeltaTime();
    if (detectPlaneMinutes) detectPlaneMinutes->setText(theme::Queries::ParseMinute(detectPlane_Timer));
    if (detectPlaneSeconds) detectPlaneSeconds->setText(theme::Queries::ParseSecond(detectPlane_Timer));
    // With 0.01 seconds left and a step of 0.016 the timer drops to -0.006 and this becomes true.
    // Later calls return above, so it stays true until StartDetectPlane.
    detectPlane_Overtime = detectPlane_Timer < 0;
}

}  // namespace QProject
