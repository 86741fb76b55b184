#pragma once

#include <functional>

#include "core/Game.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

/// One pass on the screen that sells them.
struct PassViewItemData {
    EventID eventId{};
    PassPremiumType premiumType = PassPremiumType::None;
    std::function<void()> buyPass_SuccessAction;
};

}  // namespace QProject
