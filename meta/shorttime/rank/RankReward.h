#pragma once

#include <array>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/drawing/Sprite.h"

namespace QProject {

enum class EventShortTimeRewardType : std::int32_t;
struct ConfigESTLeaderboardRecord;
struct GiftRewardData;

/// One of the three things that a place on the event's board pays.
struct RankReward {
    EventShortTimeRewardType Type{};
    int ID = 0;      ///< rarity of cards, or the box
    int Amount = 0;  ///< as the table has it

    static std::array<RankReward, 3> Of(const ConfigESTLeaderboardRecord& row);

    Handle<Sprite> Icon() const;  ///< none for tickets, which the board doesn't pay
    int AmountForPlayer()
        const;  ///< cash grows with the missions, and cards with the box level, at the event's beginning
    Shared<GiftRewardData> AsGift() const;  ///< or none

    /// How cash grows in the present event.
    static float CashMultiplierBeginEvent();
};

}  // namespace QProject
