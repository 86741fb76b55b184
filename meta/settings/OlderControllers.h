#pragma once

#include "ui/dialogs/GuiController.h"

// The options and the cloud screens as older screens. The game's own buttons don't open them this way.

namespace QProject {

/// Makes its screen far above the scenes.
class HighScreenController : public GuiController {
public:
    Handle<SceneObject> Init() override;
};

class OptionControllerController : public HighScreenController {
public:
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

class SyncDataController : public HighScreenController {
public:
    void Show(const Parameters& parameters) override;
};

class CompareDataController : public HighScreenController {
public:
    void Show(const Parameters& parameters) override;
};

/// Is shown with a `SaveLoadType`, and whether the main menu opens it; both may be left out.
class GuiSyncDataController_Obsolete : public HighScreenController {
public:
    void Show(const Parameters& parameters) override;
};

}  // namespace QProject
