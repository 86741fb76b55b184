#include "meta/older/MapScreen.h"

#include "core/system/QSystem.h"
#include "engine/object/SceneObject.h"
#include "ui/older/GuiManager.h"

namespace QProject {

void ShowOverMap(const Handle<SceneObject>& screen, SubMapState own) {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_NONE) system.SetSubMapState(own);
    screen->setActive(true);
    screen->setLocalScale(Vector3::one());
}

void HideFromMap(const Handle<SceneObject>& screen, SubMapState own) {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == own) system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    screen->setLocalScale({});
    GuiManager::HideHide();
}

}  // namespace QProject
