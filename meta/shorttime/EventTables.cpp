// The tables that a short-time event brings: a battle plan of its own, and while the player is in its special
// space an economy of its own.

#include <algorithm>

#include "config/ConfigLoader.h"
#include "config/ConfigManager.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

namespace {

/// A text of the event's bundle, and the slot that it fills.
struct EventTable {
    const char *asset, *className, *slot;
    enum Kind {
        Borrowed,  ///< stands in the place of the normal game's table, and has to go when the player leaves
        Twin,      ///< has a slot of its own, and the game can't do without it
    } kind = Borrowed;
};

constexpr EventTable kSpecialSpace[] = {
    {"ConfigSkinForSale", "ConfigSkinForSale", "_configskinforsale"},
    {"ConfigWeapon", "ConfigWeapon", "EST_configItem", EventTable::Twin},
    {"ConfigUpgradeDPS", "ConfigUpgradeDPS", "_configUpgradeDPS"},
    {"ConfigUpgradeWeapon", "ConfigUpgradeWeapon", "_configUpgradeItem"},
    {"ConfigLoopMission", "ConfigLoopMission", "_configLoopMission"},
    {"ConfigLuckySpinnerReward", "ConfigLuckySpinnerReward", "_configLuckySpinnerReward"},
    {"ConfigBoxBaseStats", "ConfigBoxBaseStats", "EST_ConfigBoxBaseStats", EventTable::Twin},
    {"ConfigBoxDetail", "ConfigBoxDetail", "EST_ConfigBoxDetail", EventTable::Twin},
    {"ConfigBoxGachaGuarantee", "ConfigBoxGachaGuarantee", "_configBoxGachaGuarantee"},
    {"ConfigShopBankBoxItem", "ConfigShopBankItem", "_configShopBankBoxItem"},
    {"ConfigShopBankCashItem", "ConfigShopBankItem", "_configShopBankCashItem"},
    {"ConfigShopBankOfferItem", "ConfigShopBankItem", "_configShopbankOfferItem"},
    {"ConfigShopBankView", "ConfigShopBankView", "_configShopBankView"},
    // Packs find their items when they are read.
    {"ConfigPromotionPacksItems", "ConfigPromotionPacksItems", "_configPromotionPacksItems"},
    {"ConfigPromotionPacks", "ConfigPromotionPacks", "_configPromotionPacks"},
    {"ConfigCard", "ConfigCard", "EST_ConfigCard", EventTable::Twin},
    {"ConfigSupplyBox", "ConfigSupplyBox", "_configSupplyBox"},
    {"ConfigWeaponSkinExtend", "ConfigWeaponSkinExtend", "_configItemSkinExtend"},
    {"ConfigDailyQuest", "ConfigDailyQuest", "_configDailyQuest"},
    {"ConfigAFKRewards", "ConfigAFKRewards", "_configAFKRewards"},
    {"ConfigBeforeLoadingEST", "ConfigBeforeLoading", "configBeforeLoadingEST"},
    {"ConfigESTTokenDrop", "ConfigESTTokenDrop", "ConfigESTTokenDrop"},
    {"ConfigESTHiddenObject", "ConfigESTHiddenObject", "ConfigESTHiddenObject"},
    {"ConfigESTSpinMachineRewardPattern", "ConfigESTSpinMachineRewardPattern",
     "ConfigESTSpinMachineRewardPattern"},
    {"ConfigESTSpinMachineLevel", "ConfigESTSpinMachineLevel", "ConfigESTSpinMachineLevel"},
    {"ConfigESTSpinMachineRewardBase", "ConfigESTSpinMachineRewardBase", "ConfigESTSpinMachineRewardBase"},
    {"ConfigESTTokenBooster", "ConfigESTTokenBooster", "ConfigESTTokenBooster"},
};

/// Those that the game needs as soon as it knows of the event.
constexpr EventTable kSchedule[] = {
    {"ConfigBattleUpBurningTown", "ConfigBattle", "EST_configBattle", EventTable::Twin},
    {"ConfigMission2", "ConfigMission", "EST_configMissionV2", EventTable::Twin},
    {"ConfigEventShortTimeMilestone", "ConfigEventShortTimeMilestone", "ConfigEventShortTimeMilestone",
     EventTable::Twin},
    {"ConfigESTLeaderboard", "ConfigESTLeaderboard", "ConfigESTLeaderboard", EventTable::Twin},
};

/// Daily quests of other difficulties, which only have to be sound.
constexpr const char* kMoreQuests[] = {"ConfigDailyQuest_0Default", "ConfigDailyQuest_1Easy",
                                       "ConfigDailyQuest_2Normal", "ConfigDailyQuest_3Hard"};

template <std::size_t N>
void Load(const EventTable (&tables)[N], const Handle<Bundle>& bundle) {
    for (const EventTable& table : tables) {
        HeldTable loaded;
        ConfigLoader::LoadConfigDirect(loaded, table.className, bundle, table.asset);
        if (loaded) Tables().Store(table.slot, loaded);
    }
}

/// Throws an Error for a broken table. One that isn't there is sound.
void TryToRead(Bundle& bundle, const char* asset, const char* className) {
    if (const Handle<TextAsset> text = bundle.load<TextAsset>(asset))
        TableClass::New(className).table->LoadFromAsset(text.get());
}

}  // namespace

// --- The bundle -------------------------------------------------------------------------------------------

Routine EventShortTimeController::LoadConfigs() {
    const std::string name = CurEvent.BundleConfigName;
    if (checkedBundle != name) localEST.reset();  // another event's
    if (localEST != true) {
        co_await DownloadManager::WaitDownload(name);
        assetBundleConfig = DownloadManager::GetWWW(name);
        if (!assetBundleConfig) log::error("Null www " + name);
    }
    if (localEST == true || (!localEST && !AssertConfigs())) LoadConfigsLocal();
    checkedBundle = name;
    if (assetBundleConfig) Load(kSchedule, assetBundleConfig);
}

/// The copy that came with the game takes the place of the downloaded one.
void EventShortTimeController::LoadConfigsLocal() {
    if (assetBundleConfig && checkedBundle == CurEvent.BundleConfigName) return;
    bundles().close(assetBundleConfig);
    assetBundleConfig =
        bundles().openFile(pathInside(contentFolder() + "/Bundles", CurEvent.BundleConfigName));
}

bool EventShortTimeController::AssertConfigs() {
    localEST = true;
    try {
        if (!assetBundleConfig) throw Error("there is no bundle");
        for (const EventTable& table : kSpecialSpace)
            TryToRead(*assetBundleConfig, table.asset, table.className);
        for (const char* quests : kMoreQuests) TryToRead(*assetBundleConfig, quests, "ConfigDailyQuest");
        for (const EventTable& table : kSchedule) TryToRead(*assetBundleConfig, table.asset, table.className);
        localEST = false;
        log::warning("Assert config EST: verify done");
    } catch (const Error& error) {
        log::error(std::string("Assert config EST: load config error: ") + error.what());
    }
    return !*localEST;
}

bool EventShortTimeController::HasOwnTables() const {
    const auto isThere = [&](const EventTable& table) {
        return table.kind != EventTable::Twin || assetBundleConfig->contains(table.asset);
    };
    return assetBundleConfig && std::ranges::all_of(kSpecialSpace, isThere) &&
           std::ranges::all_of(kSchedule, isThere);
}

// --- The special space ------------------------------------------------------------------------------------

void EventShortTimeController::LoadOwnTables() const {
    Load(kSpecialSpace, assetBundleConfig);
}

/// The next read loads the normal game's own again.
void EventShortTimeController::ReturnTables() {
    for (const EventTable& table : kSpecialSpace) {
        if (table.kind == EventTable::Borrowed) Tables().Empty(table.slot);
    }
}

}  // namespace QProject
