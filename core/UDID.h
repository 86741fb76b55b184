#pragma once

#include <string>

namespace QProject {

/// Identifies the player's device for the game's servers.
class UDID {
public:
    static std::string deviceUniqueID();
};

}  // namespace QProject
