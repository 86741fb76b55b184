#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "ui/dialogs/GuiController.h"

namespace QProject {

class GuiSkipQuestEvent;

/// Stands for the popup that skips a quest.
class GuiSkipQuestController : public GuiController {
public:
    Handle<GuiSkipQuestEvent> guiEvent;
    Event<const std::any&> OnClosed;  ///< with what it was hidden with first; without any, the number 0

    Handle<SceneObject> Init() override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
