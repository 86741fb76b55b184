#include "tutorial/Tutorials.h"

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "flow/battle/ControlResult.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

bool& Tutorials::areOn() {
    return sessionState<State>().areOn;
}

bool Tutorials::AreToCome() {
    return areOn() && !QuickTutorial::SkipTutorial;
}

void Tutorials::created() {
    if (!areOn()) object().component<QSystem>()->isShowFirstPlay = false;
}

void Tutorials::started() {
    if (areOn()) QuickTutorial::Instance();  // it answers the back key for the step tutorial, too
}

Routine Tutorials::SetupTutorialCheckPoint() {
    return QSystem::instance()->SetupTutorialCheckPoint();
}

void Tutorials::RefuseBackKey() {
    constexpr int kTextFinishLesson = 101916;
    const bool isLessonSeen =
        QuickTutorial::IsNarratorShown() || QV2TutorialViewNew::nodeShowing() || BattleHint::Current();
    if (isLessonSeen || ControlResult::Instance()) return;  // a result is left by any key
    // The same key may open the menu of the battle in this frame, or close it.
    after(QSystem::instance(), endOfFrame(), [] {
        QSystem& system = *QSystem::instance();
        const bool isInMenu = system.gameCurState() == GameState::GAME_STATE_IGM ||
                              system.state.gameNextState == GameState::GAME_STATE_IGM;
        if (!isInMenu) system.ShowNotify(QUtil::GetString(kTextFinishLesson));
    });
}

DESCRIBE(Tutorials, Component) {}

}  // namespace QProject
