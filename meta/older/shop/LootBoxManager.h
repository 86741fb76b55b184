#pragma once

#include <string>

#include "core/Game.h"

namespace QProject {

class ConfigLootBox;
struct ConfigLootBoxRecord;

enum class LootBoxType : std::int32_t { Free = 1, Silver = 2, Gold = 3, Platinum = 4 };
enum class LootBoxStatus : std::int32_t { Locked = 0, Waiting = 1, Open = 2, Empty = 1000 };
enum class LootBoxGiftType : std::int32_t { Cash, Gold, Boost, Consumable, SkinPart };

struct LootBox {
    LootBoxType Type = LootBoxType::Free;
    std::int64_t TimeOpen = 0;  ///< ticks of the device's clock at which a waiting one opens
    LootBoxStatus Status = LootBoxStatus::Locked;
};

struct LootBoxGift {
    LootBoxGiftType Type = LootBoxGiftType::Cash;
    int Number = 0;
    int RewardId = 0;      ///< kind of the boost or consumable, or the gun
    int RewardDetail = 0;  ///< skin of that gun
};

/// The rules of boxes that drop in battles and open after a while, or at once for gold.
class LootBoxManager {
public:
    static constexpr bool ENABLE_LOOTBOX = false;
    static constexpr int MaxLootBox = 5;  ///< that a player can hold

    static ConfigLootBox& configLootBox();  ///< empty: the feature is off, and no file brings the table

    static Shared<ConfigLootBoxRecord> GetLootBoxByType(int type);   ///< none for an unknown type
    static int GetLootBoxTimeWaitingByType(int type);                ///< in minutes
    static std::string GetLootBoxStringTimeWaitingByType(int type);  ///< "1D2H30M"
    static int GetGoldForceOpenBox(const LootBox& box);
    static int DropLootBox();  ///< a type, by the table's rates
    static List<LootBoxGift> GetRewards(int type);

private:
    static void AddSkinParts(List<LootBoxGift>& gifts, const ConfigLootBoxRecord& box);
};

}  // namespace QProject
