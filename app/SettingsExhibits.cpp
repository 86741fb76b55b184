/*
 * Opens the account tab of the options and the screens that compare a cloud backup with the local
 * game. The newer screens go through GUIManager and are closed on the layer they opened on, Main
 * or Topmost. The older ones need a controller object, which GuiManager shows and which later
 * destroys its own screen.
 */
#include "app/SettingsExhibits.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/object/World.h"
#include "meta/settings/GuiSyncDataEvent_Obsolete.h"
#include "meta/settings/OlderControllers.h"
#include "meta/settings/OptionController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

Handle<SceneObject> openAccountOptions() {
    GUIManager::ShowView("Screen_SettingOutGameView");
    const Handle<OptionController> options = GUIManager::GetCurrentView().as<OptionController>();
    // The tab can be chosen only once the view is current, so this follows ShowView.
    options->OnButtonOpenTab(1);
    return options->object().parent();
}

Handle<SceneObject> openBackup() {
    FeatureState& cloud = QSystem::instance()->features;
    // Stands in for a backup; the values must be there before the popup opens.
    cloud.crtPowerOnCloud = 2600;
    cloud.crtGoldOnCloud = 340;
    cloud.crtCashOnCloud = 128'000;
    GUIManager::ShowView("Popup_SyncDataView");
    return Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost)->object();
}

template <class Controller>
Handle<SceneObject> openOlderCloudScreen(const char* name) {
    const Handle<GuiController> controller = create(name)->add<Controller>();
    // The prefab's name has to be set before Show, and guiObject is read after it.
    controller->PrefabName = name;
    GuiManager::Show(controller, With(SaveLoadType::LoadData));
    // The component is looked for because the template serves two controllers; a screen without it
    // is left as it is.
    if (const auto screen = controller->guiObject->component<GuiSyncDataEvent_Obsolete>())
        screen->SetData(R"({"LevelQuestMission": 12, "GameMoney": 800, "PayMoney": 340})");
    return controller->guiObject;
}

template <class Controller>
WidgetExhibit olderCloudExhibit(const char* name) {
    // The name is kept as a bare pointer, so it must outlive the exhibit, as a literal does.
    // Closing finds the controller by its type.
    return {name, [name] { return openOlderCloudScreen<Controller>(name); },
            [] { world().first<Controller>()->DestroyThisUI(); }};
}

}  // namespace

std::vector<WidgetExhibit> settingsExhibits() {
    return {{"OptionsAccount", openAccountOptions, [] { GUIManager::BackHandle(ViewLayerType::Main); }},
            {"SyncDataWithBackup", openBackup, [] { GUIManager::BackHandle(ViewLayerType::Topmost); }},
            olderCloudExhibit<CompareDataController>("CompareData"),
            olderCloudExhibit<GuiSyncDataController_Obsolete>("GuiSyncData")};
}
