#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class GuiController;

/// The oldest screen about the progress on the server. It takes no data, so it stays without its lines and
/// buttons; SyncDataGui has taken its place.
class CompareDataEvent : public Component {
public:
    // Set in the template.
    Handle<SceneObject> btnGroup, dataLines;
    Handle<Label> labelSaveLoad;
    List<Handle<Label>> dataLocal, dataCloud;

    bool isInitialData = false, isLoadCloud = false;
    std::string cloudDataNode;  ///< the server's record

    void ShowMe(Handle<GuiController> shownBy);
    void HideMe();
    void OnButtonSaveLoadClick();

private:
    Handle<GuiController> controller;
};

}  // namespace QProject
