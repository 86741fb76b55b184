/*
 * Drives the title screen from its first moment to the start of loading. Creation wires the
 * buttons and closes the language choice; start runs a routine that waits two seconds, then swaps
 * the logo for the splash. The touch hides the view and sets the director to Loading.
 */
#include "ui/screens/IntroView.h"

#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "ui/widgets/effects/DOTUltil.h"

namespace QProject {

/// It is there from the beginning: nobody shows it first.
void IntroView::created() {
    _languageBtn->clicked.add(this, &IntroView::ShowLanguages);
    _closeLangBtn->clicked.add(this, &IntroView::HideLanguages);
    _touchToContinueBtn->clicked.add(this, &IntroView::ContinueToPlay);
    HideLanguages();
}

void IntroView::started() {
    start(ShowSplash());
}

Routine IntroView::ShowSplash() {
    co_await seconds(2);
    // Nothing waits for this fade, so the splash comes in while the logo goes. The callback holds
    // its own copy of the handle.
    tweenAlpha(_logo, 0, 1).onComplete([logo = _logo] { HideGroup(*logo); });
    ShowGroup(_splash, 0.25f);
    DOTUltil::Flashing(_touchToContinue, 1, Easing::InOutSine);
}

void IntroView::ShowLanguages() {
    ShowGroup(_langOptions, 0.5f);
}

void IntroView::HideLanguages() {
    HideGroup(*_langOptions);
}

void IntroView::ContinueToPlay() {
    Hide();
    GameDirector::SetState(CoreGameState::Loading);
    QSystem::instance()->SuperMenuPlay();
}

DESCRIBE(IntroView, View) {
    FIELDS(_logo, _splash, _langOptions, _touchToContinue, _languageBtn, _closeLangBtn, _touchToContinueBtn);
}

}  // namespace QProject
