#pragma once

#include "core/Game.h"
#include "engine/device/RunProfile.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// The store's permission to show its form once.
struct PlayReviewInfo {};

/// Lets the player review the game without leaving it, on devices whose store has a form for that. This
/// machine's has none, so a stand-in answers.
class ReviewManager {
public:
    /// How the stand-in ends: it has no form, or fails to show the one it has.
    static ServiceOutcome& StandIn();

    Routine RequestReviewFlow();  ///< `info` is there afterwards, unless it has failed
    Routine LaunchReviewFlow();   ///< over when the player has closed the form

    bool hasFailed = false;  ///< the last one of these
    Shared<PlayReviewInfo> info;
};

}  // namespace QProject
