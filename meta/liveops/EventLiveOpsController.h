#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The live events.
class EventLiveOpsController {
public:
    static void FetchEvent() { UNBUILT("EventLiveOpsController.FetchEvent"); }
};

}  // namespace QProject
