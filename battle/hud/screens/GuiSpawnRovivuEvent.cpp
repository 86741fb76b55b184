/*
 * Runs the dialog for the drawing quality. It starts with the present quality marked, and a click
 * only moves the mark, which nextQuality and the three toggles hold together. BtnOK then compares
 * the mark with the system's quality: a different one is handed to the system, while the same one
 * leads on into the battle.
 */
#include "battle/hud/screens/GuiSpawnRovivuEvent.h"

#include "battle/hud/screens/BattleScreenControllers.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void GuiSpawnRovivuEvent::started() {
    Mark(QSystem::instance()->state.rovivuQuality);
}

// Sets the value and all three toggles at once, so that at most one toggle is on and it agrees
// with nextQuality.
void GuiSpawnRovivuEvent::Mark(RovivuQuality quality) {
    nextQuality = quality;
    cbHighPoly->setOnSilently(quality == RovivuQuality::High);
    cbMidPoly->setOnSilently(quality == RovivuQuality::Mid);
    cbLowPoly->setOnSilently(quality == RovivuQuality::Low);
}

void GuiSpawnRovivuEvent::OnClick(const std::string& widget) {
    if (widget == "HighPoly") SetQualityHigh();
    if (widget == "MidPoly") SetQualityMid();
    if (widget == "LowPoly") SetQualityLow();
    if (widget == "BtnOK") Confirm();
}

/// Another quality needs the map loaded anew.
void GuiSpawnRovivuEvent::Confirm() {
    QSystem& system = *QSystem::instance();
    // Returns here, so the steps below are only for an unchanged quality.
    if (nextQuality != system.state.rovivuQuality) return system.SetRovivuQuality(nextQuality);
    if (const auto screen = world().first<GuiSpawnRovivuController>()) screen->DestroyThisUI();
    GuiManager::Show(GuiManager::Instance()->mainUIController);
    system.SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
}

DESCRIBE(GuiSpawnRovivuEvent, Component) {
    FIELDS(cbHighPoly, cbMidPoly, cbLowPoly);
    OPERATIONS(OnClick);
}

}  // namespace QProject
