#include "tutorial/Tutorials.h"

#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapHelper.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

bool& Tutorials::areOn() {
    return sessionState<State>().areOn;
}

void Tutorials::created() {
    if (!areOn()) object().component<QSystem>()->isShowFirstPlay = false;
}

void Tutorials::started() {
    if (areOn()) QuickTutorial::Instance();  // it answers the back key for the step tutorial, too
}

Routine Tutorials::SetupTutorialCheckPoint() {
    constexpr int kSteps[] = {10, 19, 20};  // after the first three battles
    constexpr int kLevel = 2, kMainQuest = 4;
    co_await endOfFrame();
    const int point = User().tutorialCheckPoint;
    if (point < 1 || point > int(std::size(kSteps)) || QTutorialManager::IsFirstTableOver()) co_return;
    if (point == 1) {
        User().currSkull = 0;
        User().mainQuestIdRunning = kMainQuest;
        User().level = kLevel;
    } else {
        while (GameDirector::Instance()->GameState != CoreGameState::WorldMap) co_await nextFrame();
    }
    User().tutorialStep = kSteps[point - 1];
    User().curIndexMission = point;
    QTutorialManager::isTutorialPlay() = true;
    if (point > 1) ControlMapHelper::CheckTutorial();
    QSystem::instance()->SaveGameLocal();
}

DESCRIBE(Tutorials, Component) {}

}  // namespace QProject
