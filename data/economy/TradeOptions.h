#pragma once

#include <functional>
#include <string>

namespace QProject {

/// What a gain or a spend of money can bring along.
struct TradeOptions {
    bool isMuteLog = false;  ///< the first of the two analytics services isn't told

    // Labels for analytics.
    std::string itemId = {};
    int contentIdLevel = 0;

    std::function<void(bool isSpent)> callback = {};  ///< after a spend, and after a refused one

    // When the player can't pay and is offered the missing money: it was bought, or the offer was closed.
    std::function<void()> afterBuyResource = {};
    std::function<void()> afterCancelResource = {};
};

}  // namespace QProject
