#include "tutorial/QCutsceneManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/CDebug.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "tutorial/Tutorials.h"

namespace QProject {

void QCutsceneManager::started() {
    if (Tutorials::areOn() && User().tutorialStep <= 1)
        LoadingManager::LoadingSceneEnd().add(this, &QCutsceneManager::LoadingSceneEnd);
    object().setActive(false);
}

void QCutsceneManager::destroyed() {
    LoadingManager::LoadingSceneEnd().remove(this, &QCutsceneManager::LoadingSceneEnd);
}

void QCutsceneManager::LoadingSceneEnd() {
    QSystem& system = *QSystem::instance();
    int& step = User().tutorialStep;
    const int end = Tables().configTutorial()->GetEndTuto();
    step = std::max(step, end);
    CDebug::Log(format("LoadingSceneEnd {0} {1}", end, step));
    if (system.state.curSceneID != SceneID::Map || !system.isShowFirstPlay || step != end) return;
    step = end + 1;
    // A game that was saved without tutorials goes on where it was.
    if (User().BattleCompletedVal().Max() < theme::MissionList::GetIDBattleTutorial()) {
        system.state.curMissionSelect = system.state.curBattleIDSelect =
            theme::MissionList::GetIDBattleTutorial();
        system.SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    }
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(QCutsceneManager, Component) {}

}  // namespace QProject
