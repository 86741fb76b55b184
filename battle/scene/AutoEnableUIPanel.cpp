/*
 * Clears the screen for a battle and puts it back afterwards. DisableAllUIPanel switches off the
 * enabled panels whose object names aren't in a fixed list, and keeps handles to them in the
 * session's state. Undo switches on just those, so a panel that was off beforehand stays off.
 */
#include "battle/scene/AutoEnableUIPanel.h"

#include <algorithm>

#include "core/Game.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Panel.h"

namespace QProject {

namespace {

struct SwitchedOffPanels {
    List<Handle<Panel>> disable;
};

constexpr std::string_view kPanelsOfBattles[] = {"ShotPopup(Clone)", "PiggyBankUI(Clone)",   "EndlessProcess",
                                                 "ARScore",          "DetectPlaneCountdown", "Challenge",
                                                 "WaveRewardPanel",  "RewardRandom",         "CutScenePanel",
                                                 "-1NPCGirl",        "-1NPCGirl_New",        "AllGO",
                                                 "TestLevelDesign",  "BoostBonusPanel",      "UIPanelStatic"};

}  // namespace

void AutoEnableUIPanel::DisableAllUIPanel() {
    List<Handle<Panel>>& disable = sessionState<SwitchedOffPanels>().disable;
    // Panels destroyed since the last call leave dead handles, which go first so that they don't
    // pile up.
    disable.removeWhere([](const Handle<Panel>& panel) { return !panel; });
    for (const Handle<Panel>& panel : world().all<Panel>()) {
        if (!panel->isEnabled() || std::ranges::count(kPanelsOfBattles, panel->object().name()) > 0) continue;
        disable.add(panel)->setEnabled(false);
    }
}

void AutoEnableUIPanel::Undo() {
    // The list is emptied before the loop, so a second Undo finds nothing to do.
    for (const Handle<Panel>& panel : std::exchange(sessionState<SwitchedOffPanels>().disable, {})) {
        if (panel) panel->setEnabled(true);
    }
}

}  // namespace QProject
