#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine

namespace QProject {

/// Base of the inventory's popups that fade in, and have a button that closes them.
class FadingPopup : public View {
public:
    // Set in the template.
    Handle<Button> _closeBtn;
    Handle<engine::CanvasGroup> _canvasGroup;

    /// Leaves the popups' layer. The shell calls `Hide` in turn, so this is the one for buttons.
    virtual void Close();

    void started() override;

protected:
    void FadeIn();
};

}  // namespace QProject
