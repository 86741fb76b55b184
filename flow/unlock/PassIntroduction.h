#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/routine/Steps.h"

namespace QProject {

class PassTrack;

/// The end of a pass's tutorial, once its screen opens: the tiers pass by, and the hand points at the first
/// reward, then at the way back. Some screens need a moment before.
Steps IntroducePassRewards(std::function<Handle<PassTrack>()> tiers, const std::string& location,
                           float untilScroll = 0);

}  // namespace QProject
