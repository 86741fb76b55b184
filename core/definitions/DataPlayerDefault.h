#pragma once

#include <cstdint>

namespace QProject {

/// What a new player begins with, and some limits of the economy.
struct DataPlayerDefault {
    static constexpr int Default_Level = 1;
    static constexpr std::int64_t Default_GameMoney = 50000;
    static constexpr std::int64_t Default_PayMoney = 0;
    static constexpr int Default_XP = 0;
    static constexpr int Default_Grenades_Count = 4;
    static constexpr int Default_AidKit_Count = 4;
    static constexpr int Default_LevelBossMission = 1;
    static constexpr int Default_CountBattleInit = 3;
    static constexpr int Default_LevelGun = 1;
    static constexpr int Default_AldreadyEqui1 = 2;
    static constexpr int Default_AldreadyEqui2 = 0;
    static constexpr int Default_SlotEqui1 = 0;  ///< slot of the first gun
    static constexpr int Default_SlotEqui2 = 1;  ///< slot of the second gun
    static constexpr int Default_LevelArmor = 1;
    static constexpr int Default_Ammo = 90;
    static constexpr int Default_Ammo_New = 16;
    static constexpr int Default_Ammo_New_Second_Gun = 30;
    static constexpr int Default_LevelGetArmor = 5;  ///< player level that gives the first armour
    static constexpr int Default_MissionGetDrone = 39;
    static constexpr int Default_PercentGetMoneyLose = 20;
    static constexpr int Default_PercentDameBossByCurHP = 80;
    static constexpr int Default_SaleInSeconds = 3600;
    static constexpr int GOLD_REPAIR_ARMOR = 50;  ///< for one point
    static constexpr int MAX_GOLD_REWARD_IN_BATTLE = 300000;
    static constexpr int MAX_LIMIT_GOLD_IN_BATTLE = 2000000;
    static constexpr int GOLD_BATTLE_LOOP = 1000;
    static constexpr int CHALLENGEMODE_FREEPLAY_TOTAL = 3;
    static constexpr int CHALLENGEMODE_UNLOCK_NUMOFDAY = 3;
    static constexpr int CUR_NEW_USER_VERSION = 73;
    static constexpr int BREAKCHANGE_USERDATA_VERSION = 5;  ///< present version of the saved data
};

}  // namespace QProject
