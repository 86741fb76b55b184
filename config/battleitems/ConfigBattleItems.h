#pragma once

#include "config/GConfigDataTable.h"
#include "core/CDebug.h"

namespace QProject {

// How boosts and consumables work. Damages are parts of the player's fire power, lengths are in metres.

/// A table with a single row. Without one everything in it is 0.
template <class R>
class SettingsTable : public GConfigDataTable<R> {
public:
    Shared<R> GetConfig() const { return this->records.empty() ? Shared<R>::make() : this->records.first(); }

protected:
    using GConfigDataTable<R>::GConfigDataTable;
    void OnDataLoaded() override {
        if (this->records.empty()) CDebug::LogError(this->GetName() + " has no row: all its values are 0");
    }
};

/// The poison of toxic bullets.
struct ConfigBoostToxicRecord {
    float damageBias = 0;              ///< of each harm
    float effectDuration = 0;          ///< seconds; begins anew with each dose
    float castsPerMinute = 0;          ///< harms
    float stackTriggerDamageBias = 0;  ///< damage for another dose
    float stackDamageBias = 0;         ///< on top for each dose
    int maxStack = 0;
};
class ConfigBoostToxic : public SettingsTable<ConfigBoostToxicRecord> {
public:
    ConfigBoostToxic() : SettingsTable("ConfigBoostToxic") {}
};

/// The charges that explosive bullets leave.
struct ConfigBoostExplosiveRecord {
    float cooldownInSecond = 0;   ///< between two charges
    float countdownInSecond = 0;  ///< to the blast
    float damageBias = 0;
    float damageRadius = 0;
    float behitRadius = 0;         ///< up to here zombies stagger
    float hardcodeDamageBias = 0;  ///< factor against zombies with equipment
};
class ConfigBoostExplosive : public SettingsTable<ConfigBoostExplosiveRecord> {
public:
    ConfigBoostExplosive() : SettingsTable("ConfigBoostExplosive") {}
};

// "BasedOnAngle": values by the angle of the throw, 0 straight down and 180 straight up: 60;1.5|120;2|180;2.5

struct ConfigConsumableGrenadeRecord {
    float damageBias = 0;
    float damageRadius = 0;
    std::string delayBasedOnAngle;      ///< seconds to the blast
    std::string velocityBasedOnAngle;   ///< metres per second
    float velocityReductionFactor = 0;  ///< at each bounce
    float hardcodeDamageBias = 0;       ///< factor against zombies with equipment
};
class ConfigConsumableGrenade : public SettingsTable<ConfigConsumableGrenadeRecord> {
public:
    ConfigConsumableGrenade() : SettingsTable("ConfigConsumableGrenade") {}
};

/// A capsule that freezes again and again.
struct ConfigConsumableCapsuleRecord {
    float effectRadius = 0;
    float freezeRate = 0;
    float freezeInSecond = 0;
    float repeatEffInSecond = 0;
    float damageBias = 0;
    float durationInSecond = 0;  ///< from the landing on
    float delayInSecond = 0;     ///< to the first time
    std::string velocityBasedOnAngle;
};
class ConfigConsumableCapsule : public SettingsTable<ConfigConsumableCapsuleRecord> {
public:
    ConfigConsumableCapsule() : SettingsTable("ConfigConsumableCapsule") {}
};

struct ConfigConsumablePainkillerRecord {
    float targetHealthRate = 0;  ///< part of the hit points at which it stops
    float healDurationInSecond = 0;
};
class ConfigConsumablePainkiller : public SettingsTable<ConfigConsumablePainkillerRecord> {
public:
    ConfigConsumablePainkiller() : SettingsTable("ConfigConsumablePainkiller") {}
};

/// When the player gets to know a consumable. The rows stand in the order of the kinds.
struct ConfigTutorialConsumableRecord {
    int ID = 0;
    int missionUnlock = 0;  ///< the battle that has to be won
    int numOfFree = 0;
    float delayInSecond = 0;
    float tutorialHP = 0;  ///< part of the hit points that the player has then
};
class ConfigTutorialConsumable : public GConfigDataTable<ConfigTutorialConsumableRecord> {
public:
    ConfigTutorialConsumable() : GConfigDataTable("ConfigTutorialConsumable") {}
    Shared<Row> GetConfigByID(int kind) const {
        return kind >= 0 && kind < records.size() ? records[kind] : Shared<Row>();
    }
};

/// The chest that stands for so many battle items.
struct ConfigBattleItemChestRarityRecord {
    int id = 0;
    int maxAmount = 0;
    std::string chestImageName;
};
class ConfigBattleItemChestRarity : public KeyedTable<ConfigBattleItemChestRarityRecord, int> {
public:
    ConfigBattleItemChestRarity() : KeyedTable("ConfigBattleItemChestRarity", "id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }

    /// A reward's name and its value.
    using Reward = std::pair<std::string_view, int>;
    std::string GetChestImageByAmount(int amount) const;
    /// Minutes of a boost count half.
    std::string GetChestImageByAmount(std::initializer_list<Reward> rewards) const {
        return GetChestImageByAmount(AmountOf(rewards));
    }
    template <class Rewards>
    static int AmountOf(const Rewards& rewards) {
        int amount = 0;
        for (const auto& [name, value] : rewards) {
            const bool isTime =
                name == "Toxic_Time" || name == "Explosive_Time" || name == "Penetrating_Time";
            amount += isTime ? value / 2 : value;
        }
        return amount;
    }
};

}  // namespace QProject
