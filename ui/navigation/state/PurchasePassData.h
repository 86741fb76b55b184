#pragma once

#include <functional>

#include "core/Game.h"

namespace QProject {

enum class EventID : std::int32_t;

/// A pass on sale.
struct PurchasePassData {
    EventID eventId{};
    std::function<void()> buyPass_SuccessAction;  ///< once it is bought
};

}  // namespace QProject
