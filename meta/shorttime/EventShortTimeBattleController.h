#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class RovivuBase;

/// What the short-time event adds to a battle.
class EventShortTimeBattleController {
public:
    static void HandleRovivuDead(const Handle<RovivuBase>& /*rovivu*/) {
        UNBUILT("EventShortTimeBattleController.HandleRovivuDead");
    }
};

}  // namespace QProject
