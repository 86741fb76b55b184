#pragma once

#include <cstdint>

namespace QProject {

/// What a daily quest counts. No row of a table may ask for those that nothing counts.
enum class DailyQuestType : std::int32_t {
    MakeGold = 1,
    BuyBulletInBattle,
    KillRovivuNoHeadshot,
    KillRovivuLeg,
    KillRovivuArm,
    NoShootBeforeRage,  ///< nothing counts it
    NoShootWhileRage,
    EnterBattleWithSomeBullets,
    EnterStore,
    Recommend,
    RepairArmor,      ///< nothing counts it
    Critical,         ///< nothing counts it
    BuyBulletInShop,  ///< nothing counts it
    PlayGame,
    Spin,
    BurstRovivu,
    FreezeRovivu,
    OpenFreeBox,
    RepairGun,  ///< nothing counts it
    Multikill,  ///< nothing counts it
    ContinuousWin,
    WinHard,
    WinNormal,
    WinEasy,
    MakeGoldFromCasino,
    CompleteAnyMission,
    NotLostHealth,
    MultiHeadshot,
    NotBuyBullet,
    Megakill,            ///< nothing counts it
    UseBoostDamage,      ///< nothing counts it
    UseBoostFirerate,    ///< nothing counts it
    UseBoostX2Money,     ///< nothing counts it
    UseBoostX2Critical,  ///< nothing counts it
    WinBattle,
    PlayVideo,
    KillBoss,
    UpgradeGun,
    UseGrenade,
    RestoreHealth,  ///< nothing counts it
    RestoreLife,
    ShareAchievement,
    WinWithoutHeadshot,
    InviteFriend,
    FreeGold,  ///< nothing counts it
    UpRank,
    KillRovivus,
    Headshot,
    WinNightmare,
    WinHell,
    PlayMission,
    PlayHijack,
    PlayRaidboss,
    Login,  ///< nothing counts it
    UseBoost,
    UseConsumable,
    UseBoostOrConsumable,
    CollectEventItem = 100
};

enum class DailyQuestStatus : std::int32_t {
    NEW = 0,
    DONE = 1,  ///< the reward waits to be taken
    CLAIMED = 2,
    CLAIMED_X2 = 3  ///< taken a second time, for an ad
};

enum class DailyQuestDifficulty : std::int32_t { DEFAULT = 0, EASY = 1, NORMAL = 2, HARD = 3, TOTAL = 4 };

/// What a main quest counts.
enum class QuestType : std::int32_t {
    Payment = 1,
    Draw,
    LuckyDraw,
    FreeGold,
    GunAcquired,
    GunUp,
    AmmoGun,
    GameMoney,
    TakeBattle,
    WinBattle,
    Rampage,
    KillRovivus,
    Headshot,
    Combo,
    Accuracy,
    RovivuArms,
    RovivuLegs,
    KillingRovivu_Type,
    KillingRovivu_Type_Head,
    KillingFree_ByGun,
    KillingFree_ByGrenades,
    KillingFree_Boss_Grenades,
    BossKiller,
    LordOfWard,
    Reload,
    ChangeGun,
    UpgradeArmor,
    RepairArmor,
    Bonus,
    ConsWin,
    KillRovivuInRageMode,
    KillRovivuByDrumExplosed,
    FreezeRovivu,
    KillRovivuConcByDrumExplosed,
    FreezeRovivuConc,
    WinWithoutRovivuAttacked,
    HeadshotZBByGunId,
    HeadshotPerBattle,
    KillRovivuConcByGenerades,
    KillZB_LowHP,
    MultiKillCount,
    WinOnlyUseGrenades,
    WinWithoutHeadShot,
    WinOnlyHeadShot,
    OneShotKillZBCount,
    WinWithXXBullet,
    UseBoostCount,
    ShotOffShield,
    ShotOffHat,
    UseAID,
    ReachMission,
    VideoInCasino,
    ReachLevel,
    VideoX2Reward,
    CashFromMission,
    GoldFromMission,
    UseGrenade,
    LoginEvent,
    PlayBattleScene,
    HeadShotRovivuType,
    PlayEvent,
    UpgradeFreeGun,
    Revive,
    RankUp,
    KillingRovivu_Type_Gun,
    UpgradeGunToLevel,
    ClearWaveByGun,
    KillRovivuInRageMode_Gun,
    WinBattleAtTheFirstTime,
    UseRage,
    WinGunTrialMission,
    PlayBattleEvent,
    CompletedDailyQuest,
    GetDropItemFromRovivu,
    ReachTierBP,
    GunHeadkill,
    ReloadInOneMission,
    KillRovivuWithSkill,
    KillRovivuModeEndless,
    OpenBattlePassBox,
    JoinSpinEvent,
    BuyItemInStore,
    ActiveMedal,
    PlayRaidBoss,
    PlayVideo,
    ReachWaveEndlessMission,
    ReachTopRaidBoss,
    ReviveUseGold,
    SpendGold,
    SpendCash,
    KillRovivuHasHat,
    KillRovivuHasShield,
    UseAIDWhenLessHalfHP,
    KillRovivuUseDoubleCrit,
    ShotHat,
    ShotShield,
    KillRovivuByGunEventTier,
    GetGold,
    KillRovivuByHandEvent
};

}  // namespace QProject
