/*
 * Makes, announces and ends the screen of an older dialog. GuiManager calls Init before the first
 * Show; the screen then lives until DestroyThisUI, which scene loading calls according to the auto
 * flags. Listeners of OnShowUI hear true on Show and false on Hide.
 */
#include "ui/dialogs/GuiController.h"

#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {
bool IsSceneTheMap() {
    return QSystem::instance()->state.curSceneID == SceneID::Map;
}
}  // namespace

void GuiController::created() {
    LoadingManager::LoadingSceneStart().add(this, &GuiController::LoadingSceneStart);
    LoadingManager::LoadingSceneEnd().add(this, &GuiController::LoadingSceneEnd);
}

void GuiController::Preload() {
    _toloadPrefab = load<SceneObject>(PrefabPath + PrefabName);
}

Handle<SceneObject> GuiController::Init() {
    // Preload may have run earlier; the template is then reused here.
    if (!_toloadPrefab) Preload();
    return guiObject = world().copy(_toloadPrefab, GuiManager::Instance()->_UIcamera);
}

void GuiController::Show(const Parameters&) {
    OnShowUI.raise(true);
}

void GuiController::Hide(const Parameters&) {
    OnShowUI.raise(false);
}

void GuiController::DestroyThisUI() {
    if (!guiObject) return;
    // Runs before the screen is destroyed, so that derived classes can still reach their parts and
    // listeners hear that it is gone.
    Hide(With());
    destroy(guiObject);
    // An empty handle makes GuiManager::Show call Init again, which builds a new screen.
    guiObject = nullptr;
}

void GuiController::LoadingSceneStart() {
    if (autoDestroyOnLoad || (autoDeactiveOnLoadMap && IsSceneTheMap())) DestroyThisUI();
}

void GuiController::LoadingSceneEnd() {
    if (autoDeactiveOnLoadMapEnd && IsSceneTheMap()) DestroyThisUI();
}

DESCRIBE(GuiController, Component) {
    FIELDS(PrefabPath, PrefabName, autoDestroyOnLoad, autoDeactiveOnLoadMap, autoDeactiveOnLoadMapEnd);
}

}  // namespace QProject
