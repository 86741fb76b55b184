#pragma once

#include "core/EventManager.h"

namespace QProject {

enum class DiamondDealerBuyAction : std::int32_t {
    GetDiamondDealerPack,      ///< the main pack of the open tab was bought
    GetDiamondDealerFreePack,  ///< the player takes one of those that follow it
};

/// Tells the diamond dealer what the player has done, on the bus of GameDirector.
struct DiamondDealerActionEvent : IEvent {
    explicit DiamondDealerActionEvent(DiamondDealerBuyAction action) : ActionType(action) {}
    DiamondDealerBuyAction ActionType;
};

}  // namespace QProject
