#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"

namespace QProject {

class RovivuBase;

/// A mine that runs to the zombie that was hit last.
class BabyPumpkin {
public:
    static Handle<RovivuBase>& lastzombiebehit() { return sessionState<LastHit>().zombie; }

private:
    struct LastHit {
        Handle<RovivuBase> zombie;
    };
};

}  // namespace QProject
