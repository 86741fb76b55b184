#pragma once

#include <string>

namespace QProject {

/// The player has looked at a gun, "AK47", or a skin, "AK47_2", that is still marked as just acquired.
void MarkGunAsSeen(const std::string& name);

}  // namespace QProject
