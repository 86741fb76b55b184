#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
}  // namespace engine

namespace QProject {

/// The title screen: a logo, then the splash picture, a choice of languages, and the touch that starts the
/// game.
class IntroView : public View {
public:
    // Set in the template.
    Handle<engine::CanvasGroup> _logo, _splash, _langOptions;
    Handle<Label> _touchToContinue;
    Handle<Button> _languageBtn, _closeLangBtn, _touchToContinueBtn;

    void created() override;
    void started() override;

protected:
    bool IsDestroyOnHide() const override { return true; }

private:
    void ShowLanguages();
    void HideLanguages();
    void ContinueToPlay();
    Routine ShowSplash();
};

}  // namespace QProject
