#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// Events for the social network.
class FacebookEventManager {
public:
    static constexpr std::string_view STOP_EVENT = "Stop game";

    static void Init() { UNBUILT("FacebookEventManager.Init"); }
    static void LogEvent(std::string_view /*event*/) { UNBUILT("FacebookEventManager.LogEvent"); }
};

}  // namespace QProject
