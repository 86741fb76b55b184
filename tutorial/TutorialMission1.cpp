/*
 * Teaches aiming and then firing in the first mission, freezing the battle while each is
 * explained. Run() goes through the steps in order: aim, wait until the player has a zombie in his
 * sights, fire. Shots are asked for through OnFire(), which refuses them until the lesson on
 * firing takes them. Every way out deactivates the object, and disabled() then clears the
 * session's slot and gives the trigger back.
 */
#include "tutorial/TutorialMission1.h"

#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/HintVeil.h"
#include "tutorial/Tutorials.h"

namespace QProject {

namespace {

constexpr float kHintFade = 0.5f;  // real seconds, for panels and time

/// A finger in the lower left quarter of the screen, or a move of the mouse.
bool TriesToAim(bool mayRest) {
    if (input().mouseMovement() != Vector2()) return true;
    const Vector2 place = input().pointerPosition(), middle = input().screenSize() / 2;
    // A finger that already lies on the screen counts only when it may rest; otherwise the touch
    // must begin in this very frame. On a screen of 1000 by 600, a touch at (300, 200) counts and
    // one at (600, 200) doesn't.
    const bool isTouched = mayRest ? input().pointerIsDown() : input().pointerWentDown();
    return isTouched && place.x < middle.x && place.y < middle.y;
}

}  // namespace

void RightThumbTouch::PlayAnim() {
    constexpr float kDegrees = 20, kSeconds = 0.6f;
    const Vector3 angles = object().localEulerAngles();
    // Starts at one end of the swing, so that the tween covers the whole way from -20 to 20
    // degrees. The other two angles are kept.
    object().setEulerAngles(angles.withX(-kDegrees));
    t.stop();
    t = tweenLocalRotation(object(), angles.withX(kDegrees), kSeconds)
            .ease(Easing::Linear)
            .loops(-1, Loop::BackAndForth)
            .realTime();
}

Handle<TutorialMission1>& TutorialMission1::Running() {
    return sessionState<Slot>().running;
}

bool TutorialMission1::IsFading() {
    return IsRunning() && Running()->IsFrozen();
}

// Tells whether a shot may be fired, and notes it in the same step. Without a lesson the answer is
// yes. During one, a press before takesFire is refused and leaves `fired` false; a later one sets
// it, which ends the wait in TeachFire().
bool TutorialMission1::OnFire() {
    if (!IsRunning()) return true;
    return Running()->fired = Running()->takesFire;
}

void TutorialMission1::Stop() {
    if (IsRunning()) Running()->object().setActive(false);
}

bool TutorialMission1::IsDue() {
    return Tutorials::areOn() && !EventShortTimeController::IsInSpecialSpace() &&
           User().HighestMissionWonId() < 1;
}

void TutorialMission1::started() {
    IsDue() ? void(start(Run())) : object().setActive(false);
}

void TutorialMission1::disabled() {
    BattleHint::disabled();
    // An object that never got to run its lesson must not clear the slot of another or touch the
    // trigger.
    if (Running().get() != this) return;
    Running() = nullptr;
    ShowTrigger(true);
}

Routine TutorialMission1::Run() {
    co_await WaitForBattle();
    // Asked again, since things may have changed during the wait.
    if (!IsDue()) co_return;
    Running() = this;
    SetShown(Hud()->btnChangeGun, false);
    SetShown(Hud()->btnReload, false);
    ShowTrigger(false);
    co_await TeachAim();
    co_await FindZombie();
    // FindZombie() also ends when the battle is decided, and then there is nothing left to shoot
    // at.
    if (!IsDecided()) co_await TeachFire();
    // Leaves the last panel and the return of time their half second, which deactivating at once
    // would cut off.
    co_await realSeconds(kHintFade);
    object().setActive(false);
}

Routine TutorialMission1::TeachAim() {
    constexpr float kIntro = 1, kUntilRestingCounts = 3, kLingers = 1.5f, kHalf = 0.5f;
    constexpr int kReportedStep = 6;
    // Counted from before the intro: at normal speed 1.5 of the 3 seconds are left once the panel
    // is fully visible.
    const float restingCounts = clock().realTime() + kUntilRestingCounts;
    co_await seconds(kIntro);
    tweenAlpha(tutorAim, 1, kHintFade).realTime();
    FadeIn(nullptr);
    co_await realSeconds(kHintFade);
    while (!TriesToAim(clock().realTime() >= restingCounts)) co_await nextFrame();
    // The second fade starts only when the first is complete, so the two never work on the same
    // alpha. The panel is gone after 0.5 + 1.5 + 0.5 seconds, while FindZombie() is already under
    // way.
    tweenAlpha(tutorAim, kHalf, kHintFade).realTime().onComplete([this] {
        tweenAlpha(tutorAim, 0, kHintFade).delay(kLingers).realTime();
    });
    FadeOut();
    AppsflyerEventTracking::TrackEventFinishMainTutorial(kReportedStep);
}

Routine TutorialMission1::FindZombie() {
    constexpr float kBetweenLooks = 0.1f;
    const Handle<QSystem> system = QSystem::instance();
    co_await seconds(aim);
    do {
        co_await seconds(kBetweenLooks);
    } while (!IsDecided() && !system->state.player->IsAimOnRovivu());
}

Routine TutorialMission1::TeachFire() {
    constexpr float kUntilTrigger = 0.6f;
    constexpr int kReportedStep = 7;
    ShowTrigger(true);
    tweenAlpha(tutorFire, 1, kHintFade).realTime();
    rightThumbTouch->PlayAnim();
    FadeIn(FireBtnEvent::Instance()->object());
    co_await realSeconds(kUntilTrigger);
    // Set only after the panel has faded in, so that a tap made too early doesn't end the lesson
    // unread.
    takesFire = true;
    while (!fired) co_await nextFrame();
    tweenAlpha(tutorFire, 0, kHintFade).realTime();
    FadeOut();
    AppsflyerEventTracking::TrackEventFinishMainTutorial(kReportedStep);
}

void TutorialMission1::FadeIn(const Handle<SceneObject>& control) {
    constexpr float kDark = 0.37f;
    // With a mouse the veil is given no control to show, but Freeze() still gets it.
    imgFade->Show(InputManager::UsesMouse() ? nullptr : control, kDark, false, kHintFade);
    Freeze(control, kHintFade);
}

void TutorialMission1::FadeOut() {
    constexpr float kSeconds = 0.3f;
    imgFade->Hide(kSeconds);
    Thaw(kHintFade);
}

void TutorialMission1::ShowTrigger(bool isShown) {
    const Handle<FireBtnEvent> trigger = FireBtnEvent::Instance();
    if (!trigger) return;
    // The group is added only for hiding. If there is none when the trigger shall be shown, it was
    // never hidden here and nothing needs undoing.
    if (!isShown) trigger->object().getOrAdd<CanvasGroup>();
    if (const auto bottomRightPanel = trigger->object().component<CanvasGroup>()) {
        bottomRightPanel->alpha = isShown ? 1 : 0;
        // An invisible trigger would still catch touches, so both are switched together.
        bottomRightPanel->blocksTouches = isShown;
    }
}

DESCRIBE(RightThumbTouch, Component) {}
DESCRIBE(TutorialMission1, BattleHint) {
    FIELDS(tutorAim, tutorFire, rightThumbTouch, aim);
}

}  // namespace QProject
