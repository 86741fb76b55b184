#pragma once

#include "core/Game.h"
#include "engine/ui/BackKey.h"
#include "ui/framework/ViewLayerType.h"

namespace QProject {

/// Lets the back key leave the top screen, as the button does on which it stands.
class BackHWUGUI : public BackKeyHandler {
public:
    /// Off while a screen plays something to its end.
    static bool& isEnabled();

    Wrenkit::UI::ViewLayerType viewLayerType = Wrenkit::UI::ViewLayerType::Topmost;

    void BackUGUI();  ///< one step back

    void started() override;
    void backKeyReleased() override;
};

}  // namespace QProject
