#pragma once

#include <string>

#include "engine/base/Log.h"

namespace QProject {

/// Calls the functions that the game's server offers to a player.
class QDatabaseServer {
public:
    /// Who calls; goes with each call.
    static void InitVariables(const std::string& /*localUserId*/, bool /*isNewUser*/,
                              const std::string& /*outsideId*/) {
        UNBUILT("QDatabaseServer.InitVariables");
    }
};

}  // namespace QProject
