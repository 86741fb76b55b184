#pragma once

namespace QProject {

/// What the screens know of the player.
class UserManager {};

}  // namespace QProject
