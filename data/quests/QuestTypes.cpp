/*
 * Lists the enumerators of the two quest kinds for DESCRIBE_ENUM, in the order of their
 * declarations. The lists are kept by hand, so a kind added to the header doesn't appear here by
 * itself.
 */
#include "data/quests/QuestTypes.h"

#include "engine/object/Describe.h"

namespace QProject {

// Only names stand here, and a place in the list is not the number of a kind: the values run from
// 1 to 57, then jump to 100 for CollectEventItem. The 0 of a default-made quest has no name in
// either list.
DESCRIBE_ENUM(DailyQuestType, MakeGold, BuyBulletInBattle, KillRovivuNoHeadshot, KillRovivuLeg, KillRovivuArm,
              NoShootBeforeRage, NoShootWhileRage, EnterBattleWithSomeBullets, EnterStore, Recommend,
              RepairArmor, Critical, BuyBulletInShop, PlayGame, Spin, BurstRovivu, FreezeRovivu, OpenFreeBox,
              RepairGun, Multikill, ContinuousWin, WinHard, WinNormal, WinEasy, MakeGoldFromCasino,
              CompleteAnyMission, NotLostHealth, MultiHeadshot, NotBuyBullet, Megakill, UseBoostDamage,
              UseBoostFirerate, UseBoostX2Money, UseBoostX2Critical, WinBattle, PlayVideo, KillBoss,
              UpgradeGun, UseGrenade, RestoreHealth, RestoreLife, ShareAchievement, WinWithoutHeadshot,
              InviteFriend, FreeGold, UpRank, KillRovivus, Headshot, WinNightmare, WinHell, PlayMission,
              PlayHijack, PlayRaidboss, Login, UseBoost, UseConsumable, UseBoostOrConsumable,
              CollectEventItem);

// These values run on from 1 without a gap. Some names also occur among the daily kinds with
// another number, such as KillRovivus, which is 12 here and 47 there, so a number must be read
// with the enum it belongs to.
DESCRIBE_ENUM(QuestType, Payment, Draw, LuckyDraw, FreeGold, GunAcquired, GunUp, AmmoGun, GameMoney,
              TakeBattle, WinBattle, Rampage, KillRovivus, Headshot, Combo, Accuracy, RovivuArms, RovivuLegs,
              KillingRovivu_Type, KillingRovivu_Type_Head, KillingFree_ByGun, KillingFree_ByGrenades,
              KillingFree_Boss_Grenades, BossKiller, LordOfWard, Reload, ChangeGun, UpgradeArmor, RepairArmor,
              Bonus, ConsWin, KillRovivuInRageMode, KillRovivuByDrumExplosed, FreezeRovivu,
              KillRovivuConcByDrumExplosed, FreezeRovivuConc, WinWithoutRovivuAttacked, HeadshotZBByGunId,
              HeadshotPerBattle, KillRovivuConcByGenerades, KillZB_LowHP, MultiKillCount, WinOnlyUseGrenades,
              WinWithoutHeadShot, WinOnlyHeadShot, OneShotKillZBCount, WinWithXXBullet, UseBoostCount,
              ShotOffShield, ShotOffHat, UseAID, ReachMission, VideoInCasino, ReachLevel, VideoX2Reward,
              CashFromMission, GoldFromMission, UseGrenade, LoginEvent, PlayBattleScene, HeadShotRovivuType,
              PlayEvent, UpgradeFreeGun, Revive, RankUp, KillingRovivu_Type_Gun, UpgradeGunToLevel,
              ClearWaveByGun, KillRovivuInRageMode_Gun, WinBattleAtTheFirstTime, UseRage, WinGunTrialMission,
              PlayBattleEvent, CompletedDailyQuest, GetDropItemFromRovivu, ReachTierBP, GunHeadkill,
              ReloadInOneMission, KillRovivuWithSkill, KillRovivuModeEndless, OpenBattlePassBox,
              JoinSpinEvent, BuyItemInStore, ActiveMedal, PlayRaidBoss, PlayVideo, ReachWaveEndlessMission,
              ReachTopRaidBoss, ReviveUseGold, SpendGold, SpendCash, KillRovivuHasHat, KillRovivuHasShield,
              UseAIDWhenLessHalfHP, KillRovivuUseDoubleCrit, ShotHat, ShotShield, KillRovivuByGunEventTier,
              GetGold, KillRovivuByHandEvent);

}  // namespace QProject
