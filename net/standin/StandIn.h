#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/base/Json.h"
#include "engine/object/Component.h"

namespace QProject {

/// Puts a StandInServer in the place of the game's servers, inside of the process, unless "servers.json"
/// names a game server. It stands first in the first scene.
class StandIn : public Component {
public:
    static constexpr std::string_view kDomain = "standin.invalid";   ///< no real server has such a name
    static constexpr std::string_view kStoreFile = "stand-in.json";  ///< in the save folder

    /// Its content is the file "standin.json", unless one is given. Does nothing the second time.
    static void Install(Json content = {});

    /// The time that it tells both of the game's clocks, in UTC.
    static Date Now();
    /// Moves that time, and has both clocks ask for it again: they follow within a few frames.
    static void MoveClock(Span by);
    /// From now on nothing is answered, until it speaks again.
    static void SetSilent(bool isSilent);

    void created() override { Install(); }
};

}  // namespace QProject
