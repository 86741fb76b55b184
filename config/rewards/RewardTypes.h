/*
 * Numbers the kinds of rewards for packs, spinners, events and slot machines. Each enum counts on
 * its own: plain gold is 3 in ItemType, 1 in EventShortTimeRewardType and 5 in
 * SpinMachineRewardType, so a value must be translated between enums, not cast. The numbers are
 * written out, so inserting a name does not shift the others.
 */
#pragma once

#include <cstdint>

namespace QProject {

/// What packs, wheels and boxes can hold. TBOOST are boosts for a time.
enum class ItemType : std::int32_t {
    NONE = 0,
    WEAPON = 1,
    WEAPON_SKIN = 2,
    GOLD = 3,
    CASH = 4,
    PROMO_ITEM = 5,
    REMOVE_ADS = 6,
    PIGGYBANK_ITEM = 7,
    CARD = 8,
    WHEEL_TICKET = 9,
    GACHABOX = 10,
    REFILL_ENERGY = 11,
    EST_COIN = 12,
    EST_TOKEN_BOOSTER = 13,
    HIJACK_TICKET = 14,
    RAIDBOSS_TICKET = 15,
    LUCKY_SPINNER_TICKET = 16,
    ELO_CRYSTAL = 17,
    BOOST_TOXIC = 18,
    BOOST_EXPLOSIVE = 19,
    BOOST_PENETRATING = 20,
    // The first three timed boosts lie 3 above their plain ones, as 18 and 21 for toxic. The combo
    // breaks this: 27 and 28.
    TBOOST_TOXIC = 21,
    TBOOST_EXPLOSIVE = 22,
    TBOOST_PENETRATING = 23,
    CONSUM_GRENADE = 24,
    CONSUM_CAPSULE = 25,
    CONSUM_PAINKILLER = 26,
    BOOST_COMBO = 27,
    TBOOST_COMBO = 28,
    CONSUM_COMBO = 29
};

// Rises with rarity, so values can be compared.
enum class Rarity : std::int32_t { Common = 0, Uncommon = 1, Rare = 2, Legendary = 3, Mythical = 4 };

/// What the lucky spinner and idle time give.
enum class SpinnerRewardType : std::int32_t {
    Cash1 = 0,
    Cash2 = 1,
    Cash3 = 2,
    CashJackpot = 3,
    Gold1 = 4,
    Gold2 = 5,
    Gold3 = 6,
    GoldJackpot = 7,
    // Cards follow the order of Rarity, 8 higher: Rare is 2, CardRare 10. Mythical has no card
    // here, and 4 + 8 would land on LootBox.
    CardCommon = 8,
    CardUncommon = 9,
    CardRare = 10,
    CardLegendary = 11,
    LootBox = 12,
    PremiumBox = 13,
    UltraBox = 14,
    WheelTicket = 15,
    EST_Coin = 16,
    Boost_Toxic = 17,
    Boost_Explosive = 18,
    Boost_Penetrating = 19,
    Boost_Toxic_Time = 20,
    Boost_Explosive_Time = 21,
    Boost_Penetrating_Time = 22,
    Consumable_CryoCapsule = 23,
    Consumable_FragGrenade = 24,
    Consumable_Painkiller = 25,
    Boost_Combo = 26,
    Consumable_Combo = 27
};

enum class EventShortTimeRewardType : std::int32_t {
    Cash = 0,
    Gold = 1,
    Card = 2,
    Box = 3,
    HijackTicket = 4,
    RaidBossTicket = 5,
    LuckySpinnerTicket = 6
};

/// What the slot machine of a short-time event shows and gives.
enum class SpinMachineRewardType : std::int32_t {
    // Below zero, so that the real rewards run from 0 to 7.
    None = -1,
    Cash = 0,
    CardCommon = 1,
    CardUncommon = 2,
    CardRare = 3,
    CardLegendary = 4,
    Gold = 5,
    PremiumBox = 6,
    UltraBox = 7,
    // One past the last reward; raise it when a reward is added.
    Count = 8
};

}  // namespace QProject
