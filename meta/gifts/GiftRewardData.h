#pragma once

#include <string>

#include "core/Game.h"

namespace QProject {

enum class GiftRewardType : std::uint8_t {
    GameMoney = 0,              ///< cash
    PayMoney = 1,               ///< gold
    SpecialSpaceGameMoney = 2,  ///< cash of the short-time event's own map
    GunSkin = 3,
    Card = 4,
    Box = 5,
    Sku = 6,  ///< a store product
    None = 255
};

/// One reward out of a gift code, a mail or an event.
struct GiftRewardData {
    GiftRewardData() = default;
    GiftRewardData(GiftRewardType rewardType, int number, int value, std::string str)
        : RewardType(rewardType), number(number), value(value), strValue(std::move(str)) {}

    void Debug() const;  ///< into the log, as an error

    GiftRewardType RewardType = GiftRewardType::None;
    std::string SpriteName;
    int number = 0;
    int value = 0;         ///< skin, card or kind of box; below 1 the gun itself
    std::string strValue;  ///< gun or product
};

}  // namespace QProject
