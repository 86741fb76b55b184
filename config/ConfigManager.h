#pragma once

#include <memory>

#include "core/Game.h"

namespace QProject {

#define TABLE(property, Class, slot, path) class Class;
#define PROPERTY(property, Class) class Class;
#include "config/SpecialTables.inc"
#include "config/StandardTables.inc"
#undef TABLE
#undef PROPERTY

struct HeldTable;

/// The one place where the game finds its tables: a property for each, read on first use and kept until its
/// slot is emptied. Whoever holds a table keeps it even then.
///
///     const Shared<ConfigRovivu> rovivus = ConfigManager::instance().configRovivu();
///
/// Include the table's own header to use its rows.
class ConfigManager {
public:
    ConfigManager();
    ~ConfigManager();
    static ConfigManager& instance();

#define TABLE(property, Class, slot, path) Shared<QProject::Class> property();
#define PROPERTY(property, Class) Shared<QProject::Class> property();
#include "config/SpecialTables.inc"
#include "config/StandardTables.inc"
#undef TABLE
#undef PROPERTY

    /// The wave table of a battle's spawn version.
    Shared<QProject::ConfigMission> GetConfigMission(int spawnVersion);
    /// Reloads the skin-trial battles for a group of new players.
    void SetupBattleSkinTrial(int BPNewUserId);
    /// Empties the tables that newly downloaded bundles replace.
    void Init();

    // --- Slots by name ------------------------------------------------------------------------------------

    /// What a slot holds, or none; never loads.
    template <class T>
    Shared<T> Held(std::string_view slot) const {
        return Shared<T>(std::static_pointer_cast<T>(HeldIn(slot)));
    }
    /// Puts a table into a slot; an empty one makes the next read load it again.
    void Store(std::string_view slot, HeldTable table);
    void Empty(std::string_view slot);

    // --- Groups of slots (Unloading.cpp) ------------------------------------------------------------------

    /// Empties the slots that an A/B test names. The public ones stay.
    void UnLoadConfigsInList(const List<std::string>& configList);
    void UnLoad();
    void UnloadPermanentPackConfig();
    void UnloadSaleoffEventPacks();
    void UnloadSkinConfig();
    void UnloadStaticSelling();
    void UnloadConfigList();
    void UnLoadDailyBonusConfig();
    void UnloadRankSystemConfig();
    void UnloadStarterPackConfig();
    void UnloadSupportItemConfig();
    void UnloadFirebaseTriggerConfigs();
    void ClearConfigRovivu();
    void ClearConfigUpgradeItem();

    /// Load the special offers that the server's schedule names.
    void ReloadSpecialOfferConfigBySchedule();
    void ReloadSpecialOfferConfigForm2();
    void LoadSpecialOffers(const std::string& set);  ///< "Loop1" to "Loop5", "PaidUser" or "FreeUser"
    void ResetConfigForLevelDesign();

    // --- Rows of variants into base tables (Merging.cpp) --------------------------------------------------
    // Indices stay as they were built.

    /// Each battle takes the place of its number, 1 being the first. Throws for a place that isn't there.
    static void MergeConfigBattle(const QProject::ConfigBattle& source, QProject::ConfigBattle& des);
    /// Missions that a variant has replace those of the base table; they follow at its end.
    static void MergeConfigMission(const List<Shared<QProject::ConfigMission>>& source,
                                   QProject::ConfigMission& des);
    static void MergeConfigBattleEnvironment(const QProject::ConfigBattleEnvironment& source,
                                             QProject::ConfigBattleEnvironment& des);

private:
    friend class ConfigLoader;
    struct Slots;

    std::shared_ptr<void> HeldIn(std::string_view slot) const;
    /// The standard read: one file into a slot, once.
    std::shared_ptr<void> Read(std::string_view slot, std::string_view className, std::string_view path);
    std::shared_ptr<void> Read(std::string_view slot, std::string_view className,
                               const List<std::string>& paths);
    void RemoveFirstRow(std::string_view slot);
    std::shared_ptr<void> ReadEmpty(std::string_view slot, std::string_view className);

    std::unique_ptr<Slots> slots;
};

/// Short for `ConfigManager::instance()`.
inline ConfigManager& Tables() {
    return ConfigManager::instance();
}

}  // namespace QProject
