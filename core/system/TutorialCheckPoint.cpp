/*
 * Resumes an unfinished tutorial from the number of its opening battles already won. The routine
 * puts the player's records at a fixed step for that number, turns the tutorial on and saves
 * locally.
 */
#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "flow/map/ControlMapHelper.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

Routine QSystem::SetupTutorialCheckPoint() {
    co_await endOfFrame();
    const Shared<ConfigTutorial> tutorial = ConfigManager::instance().configTutorial();
    const int won = userData.tutorialCheckPoint;  // of the first three battles
    if (!tutorial || userData.tutorialStep >= tutorial->GetEndTuto() || won < 1 || won > 3) co_return;

    // Indexed by won - 1, which the check above keeps within 0 to 2: two wins resume at step 19.
    constexpr int kSteps[] = {10, 19, 20};
    if (won == 1) {
        userData.currSkull = 0;
        userData.mainQuestIdRunning = 4;
        userData.level = 2;
    } else {
        // The tutorial check further down concerns the map, so for two or three wins nothing is
        // changed before the world map is up.
        co_await until([] { return GameDirector::Instance()->GameState == CoreGameState::WorldMap; });
    }
    userData.tutorialStep = kSteps[won - 1];
    userData.curIndexMission = won;
    QTutorialManager::isTutorialPlay() = true;
    if (won > 1) ControlMapHelper::CheckTutorial();
    SaveGameLocal();
}

}  // namespace QProject
