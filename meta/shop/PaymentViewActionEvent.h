#pragma once

#include <functional>
#include <optional>

#include "core/EventManager.h"
#include "core/definitions/PriceType.h"

namespace QProject {

enum class PaymentAction : std::int32_t {
    InitBoostPack,
    StartInitCashPackWithDelay,
    StartInitRecommendPackWithDelay,
    BuyItemInGame
};

/// Asks the older payment screen for an action, on the bus of GameDirector.
struct PaymentViewActionEvent : IEvent {
    /// Something to buy with the game's own money.
    struct BuyItemData {
        int itemID = 0;
        std::string iconName;
        int amount = 0, price = 0;
        PriceType priceType = PriceType::PriceTypePay;
        std::function<void()> yesAction;  ///< when the player confirms
        std::string nameItem;
    };

    explicit PaymentViewActionEvent(std::string query, std::optional<BuyItemData> data = std::nullopt);

    std::string QueryStr;
    PaymentAction ActionType;
    std::optional<BuyItemData> Data;
};

}  // namespace QProject
