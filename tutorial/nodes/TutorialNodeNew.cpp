/*
 * Shows one step of the tutorial on its control, for some controls only once the game has reached
 * a fitting moment. ShowMe asks PassCondition, which may start a routine that watches the game and
 * ends in Pass; Pass then calls ShowMe again. Drags on the aim control count as uses only while
 * the aim is on a zombie. frame() keeps two clocks, one for the pulses of the light and one that
 * WaitForGrenade reads to pick its moment.
 */
#include "tutorial/nodes/TutorialNodeNew.h"

#include "battle/Gameplay.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/TouchArea.h"
#include "tutorial/nodes/TutorialNodeOB.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"

namespace QProject {

namespace {

constexpr int kGrenadeWave = 3;

// Without a battle this is -1, below each wave asked for here, so WaitForWave fails on the wave
// first and does not touch the missing instance.
int WaveOfBattle() {
    return Gameplay::instance() ? Gameplay::instance()->currWaveBattle : -1;
}

void LetGoOfAim() {
    QTutorialManager::moveAtStep1() = false;
    if (const Handle<InputManager> fingers = world().first<InputManager>()) fingers->ResetIdFinger();
}

bool AimsAtZombie() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player && player->IsAimOnRovivu();
}

}  // namespace

void TutorialNodeNew::started() {
    // Must come before the scale is set to nothing below, or ShowDone would bring back a control
    // without size.
    localScaleBackup = object().localScale();
    if (QSystem::IsFirebaseABTesting_NewTutorial()) {
        if (idControl == kAimControl) object().setLocalScale({});
        TutorialNode::started();
    } else if (idControl == kAimControl) {
        if (const auto picture = object().componentBelow<SpriteRenderer>())
            picture->object().setActive(false);
    } else if (idControl == kFireControl) {
        if (const auto area = object().component<TouchArea>()) area->setEnabled(false);
    }
}

void TutorialNodeNew::frame() {
    constexpr int kGrenadeStep = 7;
    constexpr float kBetweenPulses = 5;
    // This clock stands still before wave 3 and outside step 7, so the limits in WaitForGrenade
    // are counted from there and not from the start of the battle.
    if (idControl == kGrenadeControl && User().tutorialStep == kGrenadeStep &&
        WaveOfBattle() >= kGrenadeWave && !isShowing)
        waitTimeGrenadeTut += clock().deltaTime();
    if (!isShowing || !tutorialNodeUI || !HasLight()) return;
    if (idControl != kAimControl && myconfig->isShowFinger != 1) return;
    waitTime += clock().deltaTime();
    if (waitTime < kBetweenPulses) return;
    waitTime = 0;
    tutorialNodeUI->PulseOver();
}

/// Three controls are only explained.
bool TutorialNodeNew::HasLight() const {
    constexpr int kFirstWithout = 37, kLastWithout = 39;
    return idControl < kFirstWithout || idControl > kLastWithout;
}

// --- Its moment -------------------------------------------------------------------------------------------

bool TutorialNodeNew::PassCondition() {
    constexpr int kChangeGunControl = 4, kMapControl = 10, kKillsToChangeGun = 2;
    constexpr std::pair<int, int> kWaveOfControl[] = {{3, 1}, {5, 2}, {22, 1}, {23, 2}};
    if (isPassCondition) return true;
    // Control 5, for example, waits for wave 2 with no kills needed. The call answers false, and
    // the step is shown later through Pass.
    for (const auto& [control, wave] : kWaveOfControl) {
        if (control == idControl) return start(WaitForWave(wave, 0)), false;
    }
    if (idControl == kGrenadeControl) return start(WaitForGrenade()), false;
    if (!QSystem::IsFirebaseABTesting_NewTutorial()) return true;
    if (idControl == kChangeGunControl) return start(WaitForWave(0, kKillsToChangeGun)), false;
    if (idControl != kMapControl) return true;
    if (object().isActive()) start(WaitForWorldMap());
    return object().isActive();
}

void TutorialNodeNew::Pass() {
    // Set before ShowMe, which asks PassCondition again; without it that would start another wait
    // instead of showing the step.
    isPassCondition = true;
    ShowMe();
}

Routine TutorialNodeNew::WaitForWave(int wave, int kills) {
    // Even if the moment is already there, Pass runs a frame later and not inside the ShowMe that
    // started this wait.
    co_await nextFrame();
    while (WaveOfBattle() != wave || Gameplay::instance()->currentRovivuDestroyed < kills)
        co_await seconds(1);
    Pass();
}

Routine TutorialNodeNew::WaitForWorldMap() {
    constexpr float kBetweenLooks = 2;
    co_await nextFrame();
    while (GameDirector::Instance()->GameState != CoreGameState::WorldMap ||
           GUIManager::IsCurrentView("Screen_DailyQuestView"))
        co_await seconds(kBetweenLooks);
    Pass();
}

Routine TutorialNodeNew::WaitForGrenade() {
    constexpr float kWithEmptyClip = 8, kAtTheLatest = 20;  // seconds
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // With an empty clip the hint comes after 8 seconds on the grenade clock, otherwise after 20.
    // A clip that runs dry at second 5 brings it at 8, one that runs dry at 12 at once.
    const auto hasCome = [&] {
        return (player->gun->curBullet() <= 0 && waitTimeGrenadeTut >= kWithEmptyClip) ||
               (waitTimeGrenadeTut >= kAtTheLatest && WaveOfBattle() >= kGrenadeWave);
    };
    while (!isPassCondition && !hasCome()) co_await nextFrame();
    // The loop also ends when another wait has passed first; this one then must not show the step
    // a second time.
    if (isPassCondition) co_return;
    while (player->gun->handStatus == TwoHandStatus::Reloading) co_await nextFrame();
    Pass();
}

// --- The aim ----------------------------------------------------------------------------------------------

bool TutorialNodeNew::IsTeachingAim() const {
    return isShowing && idControl == kAimControl && IsStepReached();
}

void TutorialNodeNew::OnDrag(Vector2 delta) {
    constexpr float kHeld = 0.5f;  // seconds
    if (!IsTeachingAim() || delta == Vector2()) return;
    QTutorialManager::moveAtStep1() = true;
    // The first drag that meets a zombie opens a hold of half a second. Met at 10.0, a drag after
    // 10.5 counts if the aim is still on a zombie, else the next meeting starts afresh. A finger
    // held still sends no drags that count, so CountAimLater looks once more at 11.0.
    if (checkforcus) {
        if (clock().time() > timecheckforcus) AimsAtZombie() ? CountAim() : void(checkforcus = false);
    } else if (AimsAtZombie()) {
        checkforcus = true;
        timecheckforcus = clock().time() + kHeld;
        start(CountAimLater());
    }
}

Routine TutorialNodeNew::CountAimLater() {
    co_await seconds(1);
    if (AimsAtZombie()) CountAim();
}

void TutorialNodeNew::OnDragEnd() {
    if (!IsTeachingAim()) return;
    // The finger is let go even when the aim has missed. CountAim does the same again because the
    // other ways into it have not done so.
    LetGoOfAim();
    if (AimsAtZombie()) CountAim();
}

void TutorialNodeNew::CountAim() {
    LetGoOfAim();
    useCount += 1;
    if (const Handle<RovivuBase> zombie = RovivuBase::common().zbHighlightForTutor)
        zombie->materials.SetHighlightColor("");
}

// --- Showing ----------------------------------------------------------------------------------------------

void TutorialNodeNew::ShowMe() {
    constexpr int kAttributedStep = 3;
    // The moment is checked before ReportStart, so a step that still waits is not reported as
    // started.
    if (!myconfig || !PassCondition()) return;
    waitTime = 0;
    ReportStart(kAttributedStep);
    if (Delays()) return;
    Present("tutorialNodeOB_New_ ");
    if (tutorialNodeUI) ShowDone();
}

void TutorialNodeNew::LayOut() {
    constexpr int kFramedStep = 6;
    constexpr Vector3 kFramePlace = {15, 318, 0};
    constexpr Vector2 kFrameSize = {262, 192};
    TutorialNodeOB& overlay = *tutorialNodeUI;
    // Comes first, for it switches the outlines by the row and centres them; the frame of step 6
    // would be undone if it were set earlier.
    overlay.LayOutByRow(*myconfig, object());
    if (QSystem::IsFirebaseABTesting_NewTutorial() && User().tutorialStep == kFramedStep) {
        overlay.spOutlineRect->object().setActive(true);
        overlay.spOutlineRect->object().setLocalPosition(kFramePlace);
        overlay.spOutlineRect->setSize(kFrameSize);
    }
    overlay.over->object().setActive(HasLight());
    if (const std::optional<Rect> hole = TutorialNodeOB::HoleOf(object()); hole && HasLight()) {
        overlay.PlayOver(TutorialNodeOB::OverScale(hole->size()));
        overlay.PulseOver();
        // Replaces the smaller blocker from LayOutByRow with one of the full scale. Controls
        // without light keep the smaller one.
        overlay.colliderUGUI->setLocalScale(TutorialNodeOB::OverScale(hole->size()));
    }
    overlay.ShrinkTip();
}

void TutorialNodeNew::ShowDone() {
    TutorialNode::ShowDone();
    if (QSystem::IsFirebaseABTesting_NewTutorial() && HideBeforeTutor)
        object().setLocalScale(localScaleBackup);
}

void TutorialNodeNew::EndShow() {
    // Done before the base call, since the node is gone once its show has ended.
    if (HideAfterTutor) object().setLocalScale({});
    TutorialNode::EndShow();
}

DESCRIBE(TutorialNodeNew, TutorialNode) {
    FIELDS(HideBeforeTutor, HideAfterTutor);
    OPERATIONS(OnDragEnd);
}

}  // namespace QProject
