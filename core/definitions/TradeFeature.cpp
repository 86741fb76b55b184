/*
 * Hands the names of the TradeFeature values to the engine's description of enums, from Unknown to
 * FreeBoostByAds.
 */
#include "core/definitions/TradeFeature.h"

#include "engine/object/Describe.h"

namespace QProject {

// Names that look alike are separate values and can't stand in for each other: BuyGun and
// BuyGunInShop, TrialMission and TrialMissionEvent, or EndBattle, EndBattle_Tower and
// EndBattle_RaidBoss. The spelling, with its underscores, has to follow the enum.
DESCRIBE_ENUM(TradeFeature, Unknown, Achievement, ShopIAP, Shop, BuyGun, UnlockGun, BuySkin, BuyAmmo, Casino,
              CasinoMilestone, EventF1F2, EventBP, EventBPLogin, EventBPQuest, EventNewHero, EventMystery,
              EventCrossbow, EventBossChallenge, EventBossChallengeLogin, TrialMissionEvent, SpecialOffer,
              CashMission, EndBattle, BonusChallengeMode, UpgradeWeapon, UpgradeArmor, RepairArmor,
              RepairWeapon, BuyBullets, BuyDrone, LuckyGift2DetroyEnvBattle, SponsorTv, DailyBonus, FreeGold,
              OfferWall, VideoAds, ProgressionPack, LootBox, Giftcode, NotificationGift, LevelUp, DailyQuest,
              MainQuest, Respawn, Mailbox, Raidboss, MedalSystem, InBattle, EquipPreBattle, Expired,
              TrialMission, ModuleChest, TechChest, TechFusion, BuyGunInShop, BuySkinInShop, SeasonPass,
              P2PVault, P2PSeasonReward, LegacyCollection, WeaponView, OfferCampaign, PiggyBank, SaleOffEvent,
              DroneGacha, DiamondDealer, SegmentOffer, DialogCustomOffer, DialogTechOffer, DialogPromoOffer,
              DialogSpecialOffer, StreetVendor, DialogSkinOffer, OneTimeOffer, LuckyWheel, GachaBox,
              UpgradeCard, GrowthFund, EndBattle_Tower, EndBattle_RaidBoss, Cheat, EventShortTime,
              UpgradeRank, BuyTier, WheelTicket, AFKReward, BuyEnergy, ELO_LuckyWheel, SocialInteractive,
              ELO_StepUpPurchase, SpinMachine, ELO_ExchangeSpin, ELO_GachaBoxGunSkin, BuyBoost, BuyConsumable,
              NewEvent, Tutorial, Revive, FreeCash, FreeCashByAds, FreeBoostByAds);

}  // namespace QProject
