/*
 * Asks the running battle to replay when "OKBtn" is clicked, then closes the dialog.
 */
#include "flow/older/replay/UIReplay.h"

#include "battle/Gameplay.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void UIReplay::OnClick(const std::string& widget) {
    log::info("OnClick !!!");
    if (widget != "OKBtn") return;
    // Without a battle nothing is replayed, but the dialog still closes; other widgets leave it
    // open.
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->Replay();
    Hide();
}

void UIReplayControl::Preload() {
    log::info("UIReplayControl");
    GuiController::Preload();
}

DESCRIBE(UIReplay, Component) {
    OPERATIONS(OnClick, Hide);
}
DESCRIBE(UIReplayControl, GuiController) {}

}  // namespace QProject
