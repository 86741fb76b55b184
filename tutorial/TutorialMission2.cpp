/*
 * Runs the lesson on changing guns as one routine. It takes the button away, waits, gives it back
 * under a dark veil with the battle frozen, and thaws the battle once the button is clicked. The
 * click handler and the routine meet in changedGun: the handler sets it and the routine looks at
 * it each frame. Leaving early through disabled() has to give the button back, because the routine
 * won't get to it.
 */
#include "tutorial/TutorialMission2.h"

#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/HintVeil.h"
#include "tutorial/Tutorials.h"

namespace QProject {

bool TutorialMission2::IsRunning() {
    return Current() && Current()->object().component<TutorialMission2>();
}

void TutorialMission2::Stop() {
    if (const auto lesson = world().first<TutorialMission2>()) lesson->object().setActive(false);
}

void TutorialMission2::started() {
    if (Tutorials::areOn()) start(Run());
}

void TutorialMission2::disabled() {
    BattleHint::disabled();
    // The handle stays empty until Run() has taken the button, so a lesson that ended at its
    // conditions changes nothing here.
    if (btnChangeGun && btnChangeGun->parent()->isActive()) btnChangeGun->setActive(true);
}

Routine TutorialMission2::Run() {
    constexpr float kUntilHint = 3, kDark = 0.6f;
    constexpr int kReportedStep = 15;
    co_await WaitForBattle();
    co_await nextFrame();  // the screen has set its buttons up
    // The won mission must be exactly 1: with 0 or 2 the routine ends before it touches the
    // button.
    if (EventShortTimeController::IsInSpecialSpace() || User().HighestMissionWonId() != 1 ||
        !MainUIEvent::CanChangeGun())
        co_return;
    btnChangeGun = Hud()->btnChangeGun;
    btnChangeGun->setActive(false);
    co_await seconds(kUntilHint);
    FireBtnEvent::Instance()->OnPress(false);
    while (!IsCalm()) co_await nextFrame();

    btnChangeGun->setActive(true);
    btnChangeGun->component<Button>()->clicked.add(this, &TutorialMission2::OnChangeGun);
    tutorChangeGun->setActive(true);
    imgFade->Show(btnChangeGun, kDark, true);
    Freeze(btnChangeGun);
    while (!changedGun) co_await nextFrame();

    tutorChangeGun->setActive(false);
    imgFade->Hide();
    Thaw();
    AppsflyerEventTracking::TrackEventFinishMainTutorial(kReportedStep);
}

DESCRIBE(TutorialMission2, BattleHint) {
    FIELDS(tutorChangeGun);
}

}  // namespace QProject
