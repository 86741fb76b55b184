#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class GuiController;
enum class CheckSaveLoadResult : std::int32_t;

enum class SaveLoadType : std::int32_t { SaveData = 1, LoadData = 2 };

/// An older screen that either saves the progress on the server or loads it from there, and shows what that
/// changes. SyncDataGui has taken its place.
class GuiSyncDataEvent_Obsolete : public Component {
public:
    // Set in the template.
    Handle<SceneObject> btnGroup, dataLines, labelWaiting;
    Handle<Label> labelSaveLoad;
    List<Handle<Label>> dataLocal, dataCloud;  ///< level of the quests, cash and gold

    void ShowMe(Handle<GuiController> shownBy, SaveLoadType saveOrLoad, bool isFromMainMenu);
    void SetData(const std::string& record);  ///< the server's, as JSON; empty when it has none
    void HideMe();
    void OnButtonSaveLoadClick();
    void OnButtonCancelClick();

private:
    void ShowData(bool isThere);
    void Send();
    void Loaded();
    void Finish(const std::string& message, CheckSaveLoadResult result);
    bool ReportsToMainMenu() const;

    Handle<GuiController> controller;
    SaveLoadType type = SaveLoadType::SaveData;
    bool isMainMenuCalled = false;
    bool isInitialData = false;
};

}  // namespace QProject
