/*
 * Writes the words for a completed wave, and can show the whole screen for a second and a half
 * before hiding it again.
 */
#include "battle/hud/screens/GuiWaveCompletedEvent.h"

#include "battle/hud/screens/BattleScreenControllers.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void GuiWaveCompletedEvent::Show(int /*waveNumber*/) {
    txtWaveCompleted->setText("WAVE COMPLETED !");
}

void GuiWaveCompletedEvent::ShowBriefly(int waveNumber) {
    constexpr float kSeconds = 1.5f;
    const auto screen = world().first<GuiWaveCompletedController>();
    if (!screen) return;
    GuiManager::Show(screen, Wrenkit::UI::With(waveNumber));
    // The lambda holds its own copy of the handle, because this function has long returned when it
    // runs.
    callAfter(screen, kSeconds, [screen] { GuiManager::Hide(screen); });
}

DESCRIBE(GuiWaveCompletedEvent, Component) {
    FIELDS(txtWaveCompleted);
}

}  // namespace QProject
