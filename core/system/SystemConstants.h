#pragma once

namespace QProject {

constexpr float kEyeHeight = 1.7f;  ///< of the player above the point that zombies walk to
constexpr int kTextNotice = 5178;   ///< the title of a plain message box

}  // namespace QProject
