#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The screen where the player types in gift codes.
class GiftCodeEvent {
public:
    /// Rewards of codes are kept until the player has taken them.
    static void ForgetCachedCodes() { UNBUILT("GiftCodeEvent.ForgetCachedCodes"); }
};

}  // namespace QProject
