#pragma once

#include "core/Game.h"
#include "engine/routine/Task.h"
#include "engine/web/WebRequest.h"

namespace QProject {

/// The call once it has succeeded. Otherwise an error: why it failed, or TimeOut after so many seconds of the
/// game's scaled time. Never over within the frame in which it began.
Task<WebCall> Fetch(WebRequest request, float timeOut);

/// A post of bytes, with the two headers by which the game's servers know their client.
WebRequest CommandPost(std::string address, std::string bytes);

}  // namespace QProject
