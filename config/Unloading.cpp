/*
 * Drops tables from the slots of ConfigManager by name and, for special offers, fills the slots
 * again at once. The Unload methods hand fixed lists of slot names to EmptyAll, while
 * UnLoadConfigsInList takes its names from the caller and spares the public slots. The offer
 * methods choose a set of files and pass the paths to ReloadOffers, which loads three tables and
 * stores each under its slot name. ResetConfigForLevelDesign empties its group and then reads the
 * tables back in a fixed order.
 */
#include <algorithm>

#include "config/ConfigLoader.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "meta/offers/ServerConfigManager.h"

// Emptying groups of slots, so that the next read of each property loads its table from the source that is
// current by then: a new bundle, a new variant, a new suffix of the server.

namespace QProject {

namespace {

/// Slots that other parts write to directly. A/B tests cannot empty them.
constexpr std::string_view kPublicSlots[] = {
    "_configSupplyBox",
    "_configLuckySpinnerReward",
    "_configLuckySpinnerScript",
    "_configAFKRewards",
    "_configUpgradeItem",
    "EST_configBattle",
    "_configShopBankView",
    "_configShopBankCashItem",
    "_configShopBankCashItemExtra",
    "_configShopBankCashProgression",
    "_configShopbankOfferItem",
    "_configShopBankBoxItem",
    "EST_ConfigBoxDetail",
    "_configBoxMainMission",
    "EST_ConfigBoxBaseStats",
    "_configBoxGachaGuarantee",
    "_configBoxGuaranteeCardFirstOpenTimes",
    "_configPromotionPacks",
    "_configPromotionPacksItems",
    "_configRankUp",
    "_configTowerPass",
    "configCardVideo",
    "configPowerCalculate",
    "configGPURanking",
    "EST_ConfigCardAwaken",
    "base_ConfigCardAwaken",
    "EST_ConfigCard",
    "base_ConfigCard",
    "ConfigCardUpgrade",
    "ConfigEventShortTimeMilestone",
    "ConfigESTLeaderboard",
    "ConfigESTTokenDrop",
    "ConfigESTHiddenObject",
    "ConfigESTSpinMachineRewardPattern",
    "ConfigESTSpinMachineLevel",
    "ConfigESTSpinMachineRewardBase",
    "ConfigESTTokenBooster",
    "base_configItem",
    "EST_configItem",
    "_configUpgradeDPS",
    "_configItemSkinExtend",
    "_configskinforsale",
    "configDecor",
    "ConfigResourceString",
    "configOBRandomScene",
    "_configBasicGamePack",
    "EST_configMissionV2",
    "configBeforeLoadingEST",
    "configRecommendPack_SpecialOffers",
    "configRecommendPackItem_SpecialOffers",
    "configRecommend_SpecialOffers",
    "configRecommendPack_SpecialOffersForm2",
    "configRecommendPackItem_SpecialOffersForm2",
    "configRecommend_SpecialOffersForm2",
    "_configDailyQuest",
    "configLootBox",
};

// Slots are found by their text, so the compiler cannot notice a misspelt one; prefixes such as
// "_config", "base_" and "EST_" belong to the name. kPublicSlots is not consulted here, so the
// groups below can also empty public slots such as "_configUpgradeItem".
void EmptyAll(ConfigManager& tables, std::initializer_list<const char*> slots) {
    for (const char* slot : slots) tables.Empty(slot);
}

}  // namespace

// Expects slot names, the kind that ABTestInfo::GetConfigList returns, not class names or file
// paths.
void ConfigManager::UnLoadConfigsInList(const List<std::string>& configList) {
    CDebug::LogC("Reset configs in list:");
    for (const std::string& slot : configList) {
        // A slot that holds nothing is passed over, so the log names just the tables that were
        // dropped. Public slots stay even when listed: of "_configRovivu" and "_configRankUp",
        // only the first can be emptied here.
        if (!HeldIn(slot) || std::ranges::find(kPublicSlots, slot) != std::end(kPublicSlots)) continue;
        CDebug::LogC("---reset:" + slot);
        Empty(slot);
    }
}

// Covers seven slots, not the whole manager: the three permanent ones and the four named here. The
// slots ending in "SpecialOffersForm2" keep their tables.
void ConfigManager::UnLoad() {
    UnloadPermanentPackConfig();
    EmptyAll(*this, {"_configBasicGamePack", "configRecommendPack_SpecialOffers",
                     "configRecommend_SpecialOffers", "configRecommendPackItem_SpecialOffers"});
}
// Also part of UnLoad and UnloadSaleoffEventPacks, so a slot added here is emptied by those two as
// well.
void ConfigManager::UnloadPermanentPackConfig() {
    EmptyAll(*this, {"_configRecommend_Permanent", "_configRecommendPack_Permanent",
                     "_configRecommendPackItem_Permanent"});
}
// The permanent packs go along with the gold and game money offers, so all nine tables are loaded
// anew on their next read.
void ConfigManager::UnloadSaleoffEventPacks() {
    UnloadPermanentPackConfig();
    EmptyAll(*this, {"_configGold", "_configGoldPack", "_configGoldPackItem", "_configGameMoney",
                     "_configGameMoneyPack", "_configGameMoneyPackItem"});
}
// UnloadConfigList empties "_configItemSkin" too, but "_configHandSkin" only goes here.
void ConfigManager::UnloadSkinConfig() {
    EmptyAll(*this, {"_configItemSkin", "_configHandSkin"});
}
// Packs, items, triggers and campaigns refer to one feature and go together, so that a table read
// later does not meet one left from an earlier source.
void ConfigManager::UnloadStaticSelling() {
    EmptyAll(*this, {"_configTargetUserPack", "_configTargetUserPackItem", "_configTargetUser",
                     "_configTargetUserOfferTrigger", "_configTargetUserOfferCampaign"});
}
void ConfigManager::UnloadConfigList() {
    // Several of these are public slots, among them "base_configItem", "_configRankUp" and
    // "_configUpgradeDPS". UnLoadConfigsInList would spare them; this call drops even what was
    // written to them directly.
    EmptyAll(*this, {"base_configItem", "_configskinforsale", "_configBattle", "_configUpgradeDPS",
                     "_configUpgradeItem", "_configLoopMission", "_configRankUp", "_configItemSkin",
                     "_configItemSkinExtend", "_configEquipmentNew"});
    // The tables of the events: definitions go together with their scores, rewards and bots, so no
    // event is left with half of its old settings.
    EmptyAll(*this, {"_configSeasonPassByMaxMission", "_configEventDefine",
                     "_configEventStartRewards",      "_configSeasonPass",
                     "_configSeasonPassScore",        "_configHeadShotMasterByMaxMission",
                     "_configHeadShotMaster",         "_configSeasonPassSkinReward",
                     "_configHeadShotMasterScore",    "_configSeasonPassLoopReward",
                     "_configBulletRushEvent",        "_configBulletRushBot",
                     "_configBulletRushScore",        "_configBulletRushBoostBonus",
                     "_configSurvivalCupEvent",       "_configSurvivalCupEventSkinReward",
                     "_configSurvivalCupRewards",     "_configSurvivalCupScore",
                     "_configUltimateStreakEvent",    "_configUltimateStreakMissionRate"});
    EmptyAll(*this, {"_configBoostToxic", "_configBoostExplosive", "_configBoostPenetrating",
                     "_configConsumableGrenade", "_configConsumableCapsule", "_configConsumablePainkiller"});
}
void ConfigManager::UnLoadDailyBonusConfig() {
    EmptyAll(*this, {"_configDailyBonus", "_configConvertToConsumableItem"});
}
// Reaches further than ranks: battles, zombies, items and upgrade levels are dropped as well, and
// whoever reads them next causes a load.
void ConfigManager::UnloadRankSystemConfig() {
    EmptyAll(*this,
             {"_configABTestRankSystem", "_configQuest", "_configUpgradeItem", "base_configItem",
              "_configBattle", "_configEndlessMissionBiasHealth", "_configEndlessReward", "_configRovivu"});
}
// The FUser and PUser sides have four tables each. Both are emptied, so the caller need not know
// which side the player is on.
void ConfigManager::UnloadStarterPackConfig() {
    EmptyAll(*this, {"_configRecommend_Starter_FUser", "_configRecommend_Starter_PUser",
                     "_configPromoRule_FUser", "_configPromoRule_PUser", "_configRecommendPack_Starter_FUser",
                     "_configRecommendPack_Starter_PUser", "_configRecommendPackItem_Starter_FUser",
                     "_configRecommendPackItem_Starter_PUser"});
}
void ConfigManager::UnloadSupportItemConfig() {
    EmptyAll(*this, {"_configSupportItemPackItem", "_configSupportItem", "_configSupportItemPack"});
}
// The same trio that ReloadOffers fills for special offers: the offers, their packs and the items
// of the packs.
void ConfigManager::UnloadFirebaseTriggerConfigs() {
    EmptyAll(*this, {"_configRecommend_FirebaseTrigger", "_configRecommendPack_FirebaseTrigger",
                     "_configRecommendPackItem_FirebaseTrigger"});
}
void ConfigManager::ClearConfigRovivu() {
    Empty("_configRovivu");
}
// Other groups empty "_configUpgradeItem" too, but only this method also clears the old object
// itself. If the slot holds no table, there is nothing to clear.
void ConfigManager::ClearConfigUpgradeItem() {
    // Who still holds the old table must not find anything in it any more.
    if (const auto levels = Held<ConfigUpgradeWeapon>("_configUpgradeItem")) levels->ClearLookUps();
    // Has to come after the look-ups are cleared, because Held finds the old table through the
    // slot.
    EmptyAll(*this, {"_configUpgradeItem", "_configUpgradeWeaponLoopInfi"});
}

// --- Special offers ---------------------------------------------------------------------------------------

namespace {

/// The three tables of an offer set, from files that share a beginning.
void ReloadOffers(ConfigManager& tables, const std::string& slotEnd, const std::string& packs,
                  const std::string& items, const std::string& offers) {
    // With slotEnd "SpecialOffers" the first slot is "configRecommendPack_SpecialOffers". The path
    // members are references to the parameters, which outlive this array.
    const struct {
        std::string slot;
        const char* className;
        const std::string& path;
    } parts[] = {{"configRecommendPack_" + slotEnd, "ConfigRecommendPack", packs},
                 {"configRecommendPackItem_" + slotEnd, "ConfigRecommendPackItem", items},
                 {"configRecommend_" + slotEnd, "ConfigRecommend", offers}};
    for (const auto& part : parts) {
        // A new one for each part, so that nothing of the previous table is carried into the next
        // slot.
        HeldTable table;
        ConfigLoader::LoadDataConfig(table, part.className, {part.path});
        tables.Store(part.slot, table);
    }
}

}  // namespace

// Chooses the files from the server's settings and the player's purchases. Every early return
// leaves the tables that are already in the slots as they are.
void ConfigManager::ReloadSpecialOfferConfigBySchedule() {
    if (ServerConfigManager::specialOfferForm() != 1) return;
    const int id = ServerConfigManager::specialOfferPackId();
    std::string set, what = "for form 1";
    if (id != 0) {
        // Ids 1 to 5 name the sets "Loop1" to "Loop5"; another id except 0 changes nothing.
        if (id < 1 || id > 5) return;
        set = "Loop" + std::to_string(id);
    } else {
        // Id 0 means no numbered set. The player's purchases then decide, provided the server
        // splits players: an amount of 0 gives "FreeUser", anything above it "PaidUser".
        if (!ServerConfigManager::isSplitUserSegment()) return;
        set = QSystem::instance()->userData.purchasedmoney > 0 ? "PaidUser" : "FreeUser";
        what = "form 1 for " + set;
    }
    CDebug::LogR(format("Reload speical offer config {0} >>>>>>>>>>>>>>>>>>>> {1}", what, id));
    LoadSpecialOffers(set);
}

// For the set "Loop3" the packs come from "Loop3_ConfigSpecialOfferPacks4_44", the items from
// "Loop3_ConfigSpecialOfferPacksItems4_44" and the offers from "Loop3_ConfigSpecialOffer", which
// has no ending of its own.
void ConfigManager::LoadSpecialOffers(const std::string& set) {
    const std::string path = "Config/Recommend/EventPack/" + set + "_ConfigSpecialOffer";
    ReloadOffers(*this, "SpecialOffers", path + "Packs4_44", path + "PacksItems4_44", path);
}

// Form 2 has one fixed set of files and its own slots, so it does not replace the tables of form
// 1. The form set by the server is not tested here; that is up to the caller.
void ConfigManager::ReloadSpecialOfferConfigForm2() {
    CDebug::LogR("Reload speical offer config for form 2 >>>>>>>>>>>>>>>>>>>> ");
    const std::string path = "Config/Recommend/EventPack/Form2ConfigSpecialOffer";
    ReloadOffers(*this, "SpecialOffersForm2", path + "Packs", path + "PacksItems", path);
}

void ConfigManager::ResetConfigForLevelDesign() {
    EmptyAll(*this, {"_configPlayerPos", "_configBattle", "_configMissionV2", "_configMission",
                     "_configUpgradeItem", "_configRovivu", "base_configItem"});
    // Each only when the one before it could be read.
    const auto isLoaded = [](const auto& table) { return table && table->isLoaded; };
    // Calling a property is what loads its table, and && stops at the first that fails. If
    // configBattle cannot be read, the missions, upgrades, zombies and items are not read here.
    if (isLoaded(configPlayerPos()) && isLoaded(configBattle()) && isLoaded(configMissionV2()) &&
        isLoaded(configMission()) && isLoaded(configUpgradeItem()) && isLoaded(configRovivu())) {
        // Called for the loading alone; the result is not needed.
        configItem();
    }
}

}  // namespace QProject
