#include "tutorial/CheatTutorial.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/TutorialMission1.h"
#include "tutorial/TutorialMission2.h"

namespace QProject {

void CheatTutorial::StopLessons() {
    QV2TutorialController::StopTutorial();
    TutorialMission1::Stop();
    TutorialMission2::Stop();
}

void CheatTutorial::OnButtonCheatTutorial() {
    if (!QV2TutorialController::IsRunning()) return;
    StopLessons();
    object().setActive(false);
}

void CheatTutorial::frame() {
    const bool isShown = QV2TutorialController::IsRunning() && BattleHint::Current();
    canvasGroup->alpha = isShown ? 1 : 0;
    canvasGroup->interactable = canvasGroup->blocksTouches = isShown;
    if (input().wentDown(Key::Tab)) OnButtonCheatTutorial();
}

DESCRIBE(CheatTutorial, Component) {
    FIELDS(canvasGroup);
    OPERATIONS(OnButtonCheatTutorial);
}

}  // namespace QProject
