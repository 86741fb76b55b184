/*
 * Starts a run directly in a chosen scene. The single persistent FastLogin object holds that
 * scene: IsWanted tests it, Begin loads it, and TakeFirstMap sets it back to Splash, so that
 * IsWanted answers false from then on.
 */
#include "tools/FastLogin.h"

#include <utility>

#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/ui/Control.h"

namespace QProject {

Handle<FastLogin> FastLogin::Instance() {
    return single<FastLogin>();
}

bool FastLogin::IsWanted() {
    // The check with singleExists comes before Instance(), which would otherwise create the object
    // just to answer the question.
    if (!QSystem::instance()->state.isUseCheat || !singleExists<FastLogin>()) return false;
    const SceneID scene = Instance()->sceneID;
    return scene != SceneID::Splash && scene != SceneID::Map;
}

void FastLogin::Begin() {
    QSystem& system = *QSystem::instance();
    system.state.curMissionSelect = system.state.curBattleIDSelect = 1;
    system.EnterGameTrigger();
    if (const Handle<TransitionManager> title = TransitionManager::Instance(); title && title->BtnPlay)
        title->BtnPlay->object().setActive(false);
    LoadingManager::instance()->LoadToScene(Instance()->sceneID);
}

bool FastLogin::TakeFirstMap() {
    // Reading and resetting in one step is what makes the answer true only once.
    return IsWanted() && std::exchange(Instance()->sceneID, SceneID::Splash) != SceneID::Splash;
}

DESCRIBE(FastLogin, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
    FIELDS(sceneID);
}

}  // namespace QProject
