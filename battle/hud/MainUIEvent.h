#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class PlayerController;

/// The controls of a battle.
class MainUIEvent {
public:
    static void VisibleAll(bool /*visible*/) { UNBUILT("MainUIEvent.VisibleAll"); }
    static void SetLastHit() { UNBUILT("MainUIEvent.SetLastHit"); }  ///< the battle is won
    static void SetPlayerCtrl(const Handle<PlayerController>& /*player*/) {
        UNBUILT("MainUIEvent.SetPlayerCtrl");
    }
};

}  // namespace QProject
