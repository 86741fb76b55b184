/*
 * Passes scene numbers on, either straight to the engine's loader or, as a SceneID, to
 * LoadingManager. Only the two loading calls are operations; reading the current number is for
 * code.
 */
#include "core/components/SceneManager.h"

#include "core/loading/LoadingManager.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"

namespace QProject {

void SceneManager::LoadScene(int scene) {
    scenes().load(scene);
}
void SceneManager::LoadSceneWithLoading(int scene) {
    LoadingManager::instance()->LoadToScene(SceneID(scene));
}
int SceneManager::GetCurrentScene() const {
    return scenes().current().number();
}

DESCRIBE(SceneManager, Component) {
    OPERATIONS(LoadScene, LoadSceneWithLoading);
}

}  // namespace QProject
