#include "tutorial/QuickTutorial.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/SceneObject.h"
#include "tutorial/QV2TutorialController.h"

namespace QProject {

bool QuickTutorial::CheckPlayExtraTutorial(const Handle<SceneObject>& hand) {
    constexpr int kWonMissions = 50;
    const bool isShown = hand && hand->isActive();
    return !isShown && QSystem::instance()->userData.HighestMissionWonId() < kWonMissions &&
           !QV2TutorialController::IsRunning() && currentStream().empty();
}

}  // namespace QProject
