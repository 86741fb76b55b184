#pragma once

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/object/Component.h"

namespace QProject {

/// A developer's shortcut: the game begins in the first battle, in any scene, without title and map. The
/// program's option "--fast-login" asks for it.
class FastLogin : public Component {
public:
    static Handle<FastLogin> Instance();  ///< made on first use

    SceneID sceneID = SceneID::Splash;  ///< this one and the map mean no shortcut

    /// Whether this run begins that way; only in developer mode.
    static bool IsWanted();
    static void Begin();  ///< the game has entered its state GAME_STATE_FASTLOGIN
    /// The first way to the map still has to load what the title's usually does. True once.
    static bool TakeFirstMap();
};

}  // namespace QProject
