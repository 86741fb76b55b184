#pragma once

#include "ui/dialogs/GuiController.h"
#include "ui/widgets/preview/IPreviewer.h"

namespace QProject {

class UiRovivu3D;

/// Stands for the introduction of a mission's zombies among the older screens.
class UiRovivu3DController : public GuiController {
public:
    Handle<UiRovivu3D> uiRovivu3D;
    List<PreviewZBInfo> listIFZB;  ///< what it will show
    bool reCheck = false;          ///< a scene has begun to load

    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
    bool CheckPreview() const { return false; }  ///< no battle asks for it by itself
    /// The chosen mission's beacon, if it has one. Its new kinds of zombies are noted in the player's data.
    const List<PreviewZBInfo>& GetListIDZB();

    void started() override;
    void destroyed() override;

private:
    void OnSceneLoads() { reCheck = true; }
};

}  // namespace QProject
