#pragma once

#include <string>

namespace QProject {

/// Identifies the player's device for the game's servers.
class UDID {
public:
    /// The same for the whole run; a new player keeps it in the saved data.
    static std::string deviceUniqueID();

    static std::string GenUserID();    ///< a new one: a few digits and small letters
    static std::string GetUniqueID();  ///< -time-number, both hexadecimal
    /// Of the first wired network interface, in digits and letters; empty without one.
    static std::string GetMacAddress();
};

}  // namespace QProject
