/*
 * Sets up the game for screen tests: session, game system, view manager and GUI manager, then the
 * change to the world map. The steps build on each other, with frames between them so that the GUI
 * is ready before the state changes. Tests derive from the fixture and either open whole screens
 * or place single widgets on its canvas.
 */
#pragma once

#include <gtest/gtest.h>

#include "core/GameDirector.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Sprite.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvas.h"
#include "tests/core/GameSystem.h"
#include "tests/support/ErrorWatch.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

/// The game on its world map, and an empty canvas for single widgets.
class GameScreens : public testing::Test {
protected:
    // Declared first, so it is in place before the session starts and is destroyed after it.
    ErrorWatch errors;
    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<GUIManager> screens;
    Handle<SceneObject> canvas;

    explicit GameScreens(const RunProfile& profile = {}) : session(profile) {
        create("Views")->add<Wrenkit::UI::ViewManager>();
        const Handle<SceneObject> director = create("GameDirector");
        screens = director->add<GUIManager>();
        screens->AtlasBase = load<SpriteAtlas>("UAtlas/AtlasBase");
        screens->AtlasRGBA = load<SpriteAtlas>("UAtlas/AtlasRGBA");
        // The director gets its GUI manager before the first frame is stepped.
        director->add<GameDirector>()->_guiManager = screens;
        session.frames(3);
        EXPECT_TRUE(screens->IsGUIReady());
        GameDirector::SetState(CoreGameState::WorldMap);
        session.frames(3);
        canvas = create("Canvas");
        canvas->add<Canvas>()->order = 900;  // above all screens
    }

    template <class Widget>
    Handle<Widget> Put(std::string_view path) {
        // The template itself stays untouched: a copy goes below the canvas, and the widget is
        // taken from the copy's root, so it must sit there and not on a child.
        return world().copy(load<SceneObject>(path), canvas)->template component<Widget>();
    }
    /// Long enough for a badge to ask its notifiers.
    void WaitForCheck() { session.frames(35); }
};

}  // namespace QProject
