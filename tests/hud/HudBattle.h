/*
 * Gives the HUD tests a battle that is already running, with handles to its main parts and helpers
 * for templates and screens. The base LiveBattle is built before the members, so the handles can
 * be taken from their instances when the fixture is made. Tests then move time on with Wait, which
 * counts frames.
 */
#pragma once

#include <gtest/gtest.h>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/routine/Routine.h"
#include "tests/battle/LiveBattle.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

class PlayerController;

/// The HUD of the first battle, with one zombie.
class HudBattle : public testing::Test, public LiveBattle {
protected:
    HudBattle() : LiveBattle(1) {}

    // Rounded to the nearest frame: 0.33 s is 19.8 frames and runs 20.
    void Wait(float time) { session.frames(int(time * 60 + 0.5f)); }
    /// A copy of that template on the HUD, started.
    template <class Part>
    Handle<Part> Make(std::string_view path) {
        const Handle<SceneObject> copy = world().copy(load<SceneObject>(path), &hud->object());
        // The copy gets one frame, so that its parts have started before the caller looks at them.
        session.frame();
        return copy->component<Part>();
    }
    /// One of the older screens, shown.
    template <class Controller>
    Handle<Controller> Open(const Parameters& parameters = With()) {
        // The controller is looked up and not created, so it has to be in the scene already.
        const Handle<Controller> controller = world().first<Controller>();
        GuiManager::Show(controller, parameters);
        session.frame();
        return controller;
    }

    Handle<MainUIEvent> hud = MainUIEvent::instance();
    Handle<QSystem> system = QSystem::instance();
    // Read through system, which therefore has to stay declared above it.
    Handle<PlayerController> player = system->state.player;
};

}  // namespace QProject
