/*
 * Lists the enumerator names of the reward enums, so that text can be turned into their values, as
 * the shop's extra items do with ItemType. The numbers stay in the enum definitions; only the
 * names are repeated here.
 */
#include "config/rewards/RewardTypes.h"

#include "engine/object/Describe.h"

namespace QProject {

// A new enumerator has to be added both here and in the enum, spelled alike, since tables refer to
// it by name.
DESCRIBE_ENUM(ItemType, NONE, WEAPON, WEAPON_SKIN, GOLD, CASH, PROMO_ITEM, REMOVE_ADS, PIGGYBANK_ITEM, CARD,
              WHEEL_TICKET, GACHABOX, REFILL_ENERGY, EST_COIN, EST_TOKEN_BOOSTER, HIJACK_TICKET,
              RAIDBOSS_TICKET, LUCKY_SPINNER_TICKET, ELO_CRYSTAL, BOOST_TOXIC, BOOST_EXPLOSIVE,
              BOOST_PENETRATING, TBOOST_TOXIC, TBOOST_EXPLOSIVE, TBOOST_PENETRATING, CONSUM_GRENADE,
              CONSUM_CAPSULE, CONSUM_PAINKILLER, BOOST_COMBO, TBOOST_COMBO, CONSUM_COMBO);
DESCRIBE_ENUM(Rarity, Common, Uncommon, Rare, Legendary, Mythical);
DESCRIBE_ENUM(SpinnerRewardType, Cash1, Cash2, Cash3, CashJackpot, Gold1, Gold2, Gold3, GoldJackpot,
              CardCommon, CardUncommon, CardRare, CardLegendary, LootBox, PremiumBox, UltraBox, WheelTicket,
              EST_Coin, Boost_Toxic, Boost_Explosive, Boost_Penetrating, Boost_Toxic_Time,
              Boost_Explosive_Time, Boost_Penetrating_Time, Consumable_CryoCapsule, Consumable_FragGrenade,
              Consumable_Painkiller, Boost_Combo, Consumable_Combo);
DESCRIBE_ENUM(EventShortTimeRewardType, Cash, Gold, Card, Box, HijackTicket, RaidBossTicket,
              LuckySpinnerTicket);
// None and Count are listed too, although neither is a reward.
DESCRIBE_ENUM(SpinMachineRewardType, None, Cash, CardCommon, CardUncommon, CardRare, CardLegendary, Gold,
              PremiumBox, UltraBox, Count);

}  // namespace QProject
