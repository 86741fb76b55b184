#pragma once

#include <string>

#include "core/Game.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Names for bots.
class UsernameGenerator {
public:
    static Routine GenerateName();               ///< three new ones, in place of those that are left
    static std::string GetName();                ///< each once; empty when none is left
    static void CreateDefaultNames(int amount);  ///< from the table
    static void AddUsername(const std::string& name);
};

}  // namespace QProject
