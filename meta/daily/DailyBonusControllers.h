#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "ui/dialogs/GuiController.h"
#include "ui/framework/Parameters.h"

namespace QProject {

class DailyBonusGui;

/// The login gifts as an older screen. The game's own flows don't open them this way.
class DailyBonusGuiController : public GuiController {
public:
    Handle<DailyBonusGui> dailyBonusGui;  ///< set in the template
    bool IsInit = false;

    Handle<DailyBonusGui> GetDailyBonusGui() const { return dailyBonusGui; }
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;  ///< as soon as the world map is free
    void Hide(const Parameters& parameters) override;
    void Reset(const Parameters& parameters) override;

private:
    bool HasScreen() const;  ///< else it says so in the log
    Routine ShowOnBareMap(Parameters parameters);
};

}  // namespace QProject
