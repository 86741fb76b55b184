/*
 * Numbers the ways to pay for a thing or earn it, from currencies and tickets to conditions that
 * money cannot meet.
 */
#pragma once

#include <cstdint>

namespace QProject {

/// What guns, skins and offers are paid with, or how else one gets them.
enum class PriceType : std::int32_t {
    Unknown = -1,
    // Named values start at 1, so a field left at zero matches no enumerator, not even Unknown.
    // Every number is written out; give new entries fresh ones, or numbers stored elsewhere change
    // their meaning.
    PriceTypePay = 1,   ///< gold
    PriceTypeGame = 2,  ///< cash
    PriceCanNotBuy = 3,
    FreeOnCompleteMission = 4,
    PriceIAP = 5,
    TimePlayed = 6,
    RovivuKill = 7,
    UnlockAtTower = 8,
    RewardTowerPass = 9,
    RewardQuestPass = 10,
    WheelTicket = 11,
    Energy = 12,
    ELO_LuckyWheel = 13,
    EST_Coin = 14,
    EST_Token = 15,
    HijackTicket = 16,
    RaidBossTicket = 17,
    LuckySpinnerTicket = 18,
    ELO_WheelOfFortune = 19,
    ELO_ExchangeSpinCrystal = 20,
    SeasonPassScore = 21,
    Boost_Toxic = 22,
    Boost_Explosive = 23,
    Boost_Penetrating = 24,
    Consumable_FragGrenade = 25,
    Consumable_CryoCapsule = 26,
    Consumable_PainKiller = 27,
    HeadShotMasterScore = 28,
    BulletRushScore = 29,
    SurvivalCupScore = 30,
    Boost_X2_Cash = 31,
    Boost_x2_Point = 32,
    Season_Pass = 33,
    Survival_Cup = 34,
    Season_Pass_Exclusive_Pack = 35,
    HideFromShop = 36,
    Offer = 37
};

}  // namespace QProject
