#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "data/economy/TradeOptions.h"

namespace QProject {

enum class TradeFeature : std::int32_t;

namespace theme {

/// The player's cash and gold.
class Money : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    // Below 0: spends. What the player can't pay spends nothing and offers the missing money; afterwards
    // features.isSpentMoneySuccess and isSpentGoldSuccess tell.
    void AddGameMoney(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    void AddPayMoney(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    // Without a floating text. These never refuse: they take what is there.
    void AddGameMoneyInvi(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    void AddPayMoneyInvi(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    // Gifts of cash for one of the two spaces, wherever the player is.
    void AddSpecialSpaceGameMoney(int value);
    void AddBaseGameMoney(int value);
};

}  // namespace theme
}  // namespace QProject
