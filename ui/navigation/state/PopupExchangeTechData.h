#pragma once

#include "core/Game.h"

namespace QProject {

/// A tech to be exchanged.
struct PopupExchangeTechData {
    int techid = 0;
    int techrare = 0;
    int techlevel = 0;
};

}  // namespace QProject
