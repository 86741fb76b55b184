/*
 * Chooses which table a property returns where one fixed file isn't enough: by event, payment,
 * mission kind, player version or server suffix. The choice is made anew on each call, but a table
 * that was read stays in its named slot, so it matters whether the variants have slots of their
 * own. With separate slots a changed condition shows on the next call; with a shared one the first
 * file read stays until the slot is emptied. Some properties only look into a slot, and a few
 * change a table after loading it, which must happen once per load.
 */
#include <limits>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

namespace {

bool InSpecialSpace() {
    return EventShortTimeController::IsInSpecialSpace();
}

// Without a QSystem the mission counts as Normal, so the loading tables below can be chosen before
// it exists.
MissionType CurrentMission() {
    const Handle<QSystem> system = QSystem::instance();
    return system ? system->missiontype() : MissionType::Normal;
}

// Has no such fallback: call it, and with it HasPaid and the version checks, only once QSystem
// exists.
const UserData& User() {
    return QSystem::instance()->userData;
}
bool HasPaid() {
    return User().userType != 0;
}

}  // namespace

// The class name goes to Read as text and the cast back is unchecked, so a slot must be used with
// one class throughout. The QProject:: is needed because some properties, such as
// ConfigCardAwaken, have the name of their class and hide it inside ConfigManager.
#define READ(Class, slot, path) std::static_pointer_cast<QProject::Class>(Read(slot, #Class, path))

// --- By the short-time event's special space --------------------------------------------------------------
// Its tables come from the event, never from here.

Shared<ConfigCard> ConfigManager::ConfigCard() {
    // Held never loads: in the special space the result is none until a table is stored in the
    // EST_ slot, so callers there must be ready for none.
    return InSpecialSpace() ? Held<QProject::ConfigCard>("EST_ConfigCard") : Base_ConfigCard();
}
Shared<ConfigBoxDetail> ConfigManager::ConfigBoxDetail() {
    return InSpecialSpace() ? Held<QProject::ConfigBoxDetail>("EST_ConfigBoxDetail") : configBoxDetail();
}
Shared<ConfigBoxBaseStats> ConfigManager::ConfigBoxBaseStats() {
    return InSpecialSpace() ? Held<QProject::ConfigBoxBaseStats>("EST_ConfigBoxBaseStats")
                            : configBoxBaseStats();
}
Shared<ConfigCardByProgressionGachaBox> ConfigManager::ConfigCardByProgressionGachaBox() {
    return InSpecialSpace() ? EST_ConfigCardByProgressionGachaBox() : Base_ConfigCardByProgressionGachaBox();
}
Shared<ConfigCardAwaken> ConfigManager::ConfigCardAwaken() {
    // Both spaces read the same path, but into two slots, so a table stored for the event doesn't
    // displace the base one.
    return READ(ConfigCardAwaken, InSpecialSpace() ? "EST_ConfigCardAwaken" : "base_ConfigCardAwaken",
                "Config/CardSystem/ConfigCardAwaken");
}
Shared<ConfigWeapon> ConfigManager::configItem() {
    return InSpecialSpace() ? Held<ConfigWeapon>("EST_configItem")
                            : READ(ConfigWeapon, "base_configItem", "Config/AllItem/ConfigWeapon_4.92");
}
Shared<ConfigMission> ConfigManager::configMissionV2() {
    return InSpecialSpace() ? Held<ConfigMission>("EST_configMissionV2")
                            : READ(ConfigMission, "_configMissionV2", "Config/Map/ConfigMission2");
}

Shared<ConfigBattle> ConfigManager::configBattle() {
    if (InSpecialSpace()) return Held<ConfigBattle>("EST_configBattle");
    constexpr const char* kSlot = "_configBattle";
    // Leaving here when the slot is full keeps the overlay and the routing below to once per load
    // instead of once per call.
    if (const Shared<ConfigBattle> held = Held<ConfigBattle>(kSlot)) return held;
    const Shared<ConfigBattle> battles =
        READ(ConfigBattle, kSlot, "Config/Map/ConfigBattleUpBurningTown_4.43");
    const auto balance = configBattleBalance();
    const auto levels = ConfigLevelInfo();
    // Both helper tables are optional: without one, its step is left out. The balance goes in
    // before the level design is routed.
    if (balance) battles->OverlayBalance(*balance);
    if (levels) battles->RouteLevelDesign(*levels);
    return battles;
}

// --- By whether the player has paid -----------------------------------------------------------------------

Shared<ConfigRecommendPack> ConfigManager::configRecommendPack_Starter() {
    // The user type is asked on each call and each group has its own property, so when it turns
    // from 0 to another value the next call gives the other table.
    return HasPaid() ? configRecommendPack_Starter_PUser() : configRecommendPack_Starter_FUser();
}
Shared<ConfigRecommendPackItem> ConfigManager::configRecommendPackItem_Starter() {
    return HasPaid() ? configRecommendPackItem_Starter_PUser() : configRecommendPackItem_Starter_FUser();
}
Shared<ConfigRecommend> ConfigManager::configRecommend_Starter() {
    return HasPaid() ? configRecommend_Starter_PUser() : configRecommend_Starter_FUser();
}
Shared<ConfigPromoRule> ConfigManager::configPromoRule() {
    return HasPaid() ? configPromoRule_PUser() : configPromoRule_FUser();
}

// --- By the kind of the mission ---------------------------------------------------------------------------

Shared<ConfigBeforeLoading> ConfigManager::ConfigBeforeLoading() {
    // Each case has its own slot, so going from a normal mission to an Extreme one and back needs
    // no second read while the slots stay filled. Kinds without a case, RaidBoss_QV2 among them,
    // get the normal table.
    switch (CurrentMission()) {
        case MissionType::Extreme:
            return READ(ConfigBeforeLoading, "configBeforeLoadingPylon", "Config/ConfigBeforeLoadingPylon");
        case MissionType::EventShortTime:
            return READ(ConfigBeforeLoading, "configBeforeLoadingEST", "Config/ConfigBeforeLoadingEST");
        case MissionType::FarmMode:
            return READ(ConfigBeforeLoading, "configBeforeLoadingFarmMode",
                        "Config/ConfigBeforeLoadingFarmMode");
        default:
            return READ(ConfigBeforeLoading, "configBeforeLoadingNormal", "Config/ConfigBeforeLoadingNormal");
    }
}
Shared<ConfigAfterLoading> ConfigManager::ConfigAfterLoading() {
    // FarmMode has no case here: such a mission uses its own table before loading and the normal
    // one after it.
    switch (CurrentMission()) {
        case MissionType::Extreme:
            return READ(ConfigAfterLoading, "configAfterLoadingPylon", "Config/ConfigAfterLoadingPylon");
        case MissionType::EventShortTime:
            return READ(ConfigAfterLoading, "configAfterLoadingEST", "Config/ConfigAfterLoadingEST");
        default:
            return READ(ConfigAfterLoading, "configAfterLoadingNormal", "Config/ConfigAfterLoadingNormal");
    }
}
Shared<ConfigBossLoading> ConfigManager::configBossLoading() {
    switch (CurrentMission()) {
        case MissionType::Extreme:
            return READ(ConfigBossLoading, "_configBossLoadingPylon", "Config/ConfigBossLoadingPylon");
        case MissionType::RaidBoss_QV2:
            return READ(ConfigBossLoading, "_configBossLoadingRaidBoss", "Config/ConfigBossLoadingRaidBoss");
        case MissionType::EventShortTime:
            return READ(ConfigBossLoading, "_configBossLoadingEST", "Config/ConfigBossLoadingEST");
        default:
            return ConfigBossLoadingBase();
    }
}

// --- By a version or a switch -----------------------------------------------------------------------------

Shared<ConfigRaidPass> ConfigManager::configQuestPass() {
    // Players who were in the middle of the first season keep its old table.
    const auto& pass = PassSystem::DailyPassData();
    // All three must hold: version 62 in season 1 at tier 2 gets the old table, while version 63,
    // season 2 or tier 1 each lead to the current one. With two slots, a player moves to the
    // current table when the season changes, without anything being emptied.
    if (User().newUserVersion <= 62 && pass.seasonId == 1 && pass.passTier >= 2) {
        return READ(ConfigRaidPass, "_configQuestPassBefore124",
                    "Config/BattlePass/ConfigQuestPass_before_1.24");
    }
    return READ(ConfigRaidPass, "_configQuestPass", "Config/BattlePass/ConfigQuestPass");
}
Shared<ConfigQuestPassGunSkin> ConfigManager::configQuestPassGunSkin() {
    // Version 72 still gets the older file, 73 the current one. Both share a slot, so the version
    // at the first read decides until the slot is emptied.
    return READ(ConfigQuestPassGunSkin, "_configQuestPassGunSkin",
                User().newUserVersion > 72 ? "Config/BattlePass/ConfigQuestPassGunSkin"
                                           : "Config/BattlePass/ConfigQuestPassGunSkin_before_1.34.4");
}
Shared<ConfigTutorial> ConfigManager::configTutorial() {
    return QSystem::IsFirebaseABTesting_NewTutorial()
               ? READ(ConfigTutorial, "_configTutorialNew", "Config/Tutorial/ConfigTutorialNew_v2.1")
               : READ(ConfigTutorial, "_configTutorial", "Config/Tutorial/ConfigTutorial");
}

// --- With a suffix from the server ------------------------------------------------------------------------

#define WITH_SUFFIX(property, Class, path)                                                             \
    Shared<Class> ConfigManager::property() {                                                          \
        return READ(Class, "_" #property,                                                              \
                    std::string(path) + std::string(ServerConfigManager::saleoffEventConfigSuffix())); \
    }
// The suffix is appended to the path but isn't part of the slot name. With "_B", configGold reads
// "Config/Recommend/Payment/ConfigGold_B" into "_configGold"; a later suffix counts only after
// that slot is emptied.
WITH_SUFFIX(configRecommendPack_Permanent, ConfigRecommendPack,
            "Config/Recommend/PermanentPack/ConfigPermanentPacks4_44")
WITH_SUFFIX(configRecommendPackItem_Permanent, ConfigRecommendPackItem,
            "Config/Recommend/PermanentPack/ConfigPermanentPacksItems4_44")
WITH_SUFFIX(configRecommend_Permanent, ConfigRecommend, "Config/Recommend/PermanentPack/ConfigPermanent4_15")
WITH_SUFFIX(configGold, ConfigRecommend, "Config/Recommend/Payment/ConfigGold")
WITH_SUFFIX(configGoldPack, ConfigRecommendPack, "Config/Recommend/Payment/ConfigGoldPacks")
WITH_SUFFIX(configGoldPackItem, ConfigRecommendPackItem, "Config/Recommend/Payment/ConfigGoldPacksItems")
WITH_SUFFIX(configGameMoney, ConfigRecommend, "Config/Recommend/Payment/ConfigGameMoney")
WITH_SUFFIX(configGameMoneyPack, ConfigRecommendPack, "Config/Recommend/Payment/ConfigGameMoneyPacks")
WITH_SUFFIX(configGameMoneyPackItem, ConfigRecommendPackItem,
            "Config/Recommend/Payment/ConfigGameMoneyPacksItems")
#undef WITH_SUFFIX

// --- The looping special offers ---------------------------------------------------------------------------

#define LOOP(N)                                                                                  \
    Shared<ConfigRecommendPack> ConfigManager::configRecommendPack_SpecialOffers0##N() {         \
        return READ(ConfigRecommendPack, "_configRecommendPack_SpecialOffers0" #N,               \
                    "Config/Recommend/EventPack/Loop" #N "_ConfigSpecialOfferPacks4_44");        \
    }                                                                                            \
    Shared<ConfigRecommendPackItem> ConfigManager::configRecommendPackItem_SpecialOffers0##N() { \
        return READ(ConfigRecommendPackItem, "_configRecommendPackItem_SpecialOffers0" #N,       \
                    "Config/Recommend/EventPack/Loop" #N "_ConfigSpecialOfferPacksItems4_44");   \
    }                                                                                            \
    Shared<ConfigRecommend> ConfigManager::configRecommend_SpecialOffers0##N() {                 \
        return READ(ConfigRecommend, "_configRecommend_SpecialOffers0" #N,                       \
                    "Config/Recommend/EventPack/Loop" #N "_ConfigSpecialOffer");                 \
    }
LOOP(1)
LOOP(2)
LOOP(3)
LOOP(4)
LOOP(5)
#undef LOOP

// --- By the player's state in a pass ----------------------------------------------------------------------

Shared<ConfigSeasonPass> ConfigManager::configSeasonPass() {
    // The configName picks the file only while the slot is empty. When the pass moves to another
    // configuration, "_configSeasonPass" must be emptied before the new name is read.
    return READ(ConfigSeasonPass, "_configSeasonPass",
                "Config/HB4Event/SeasonPass/" + PassSystem::SeasonPassData().configName);
}
Shared<ConfigSeasonPass> ConfigManager::configHeadShotMaster() {
    return READ(ConfigSeasonPass, "_configHeadShotMaster",
                "Config/HB4Event/HeadShotMaster/" + PassSystem::HeadShotMasterData().configName);
}

// --- From many files --------------------------------------------------------------------------------------

Shared<ConfigLevelInfo> ConfigManager::ConfigLevelInfo() {
    constexpr const char* kSlot = "_configLevelInfo";
    // Checked before the folder is listed, so its asset paths are gathered only for an empty slot.
    if (const auto held = Held<QProject::ConfigLevelInfo>(kSlot)) return held;
    const std::string folder = "Config/MissionV3/MissionInfo";
    return std::static_pointer_cast<QProject::ConfigLevelInfo>(
        Read(kSlot, "ConfigLevelInfo", assets().paths(typeid(TextAsset), folder)));
}

namespace {

/// One file for each mission of the level design: "Config/MissionV3/LD_00007".
List<std::string> FilesOfMissions(ConfigManager& tables, std::string_view prefix) {
    List<std::string> paths;
    // Loads the level info if it isn't held yet. The mission and position tables built from these
    // paths cover just the missions that it lists.
    const auto levels = tables.ConfigLevelInfo();
    for (const auto& mission : *levels) {
        // D5 pads the number to five digits: prefix "LP" and mission 123 give
        // "Config/MissionV3/LP_00123". One path is added per row, so a mission listed twice gives
        // its path twice.
        paths.add(format("Config/MissionV3/{0}_{1:D5}", prefix, mission->Mission));
    }
    return paths;
}

}  // namespace

Shared<ConfigMission> ConfigManager::configMissionV3() {
    // Saves walking through the level info on every call. Level info that changes later has no
    // effect on missions already held.
    if (const auto held = Held<ConfigMission>("_configMissionV3")) return held;
    return std::static_pointer_cast<ConfigMission>(
        Read("_configMissionV3", "ConfigMission", FilesOfMissions(*this, "LD")));
}
Shared<ConfigLevelDesignPosition> ConfigManager::configLevelDesignPosition() {
    if (const auto held = Held<ConfigLevelDesignPosition>("_configLevelDesignPosition")) return held;
    return std::static_pointer_cast<ConfigLevelDesignPosition>(
        Read("_configLevelDesignPosition", "ConfigLevelDesignPosition", FilesOfMissions(*this, "LP")));
}

// --- With extra work --------------------------------------------------------------------------------------

Shared<ConfigRecommend> ConfigManager::configDiamond() {
    // Without this return, each call could take another row off the held table.
    if (const auto held = Held<ConfigRecommend>("_configDiamond")) return held;
    const Shared<ConfigRecommend> table =
        READ(ConfigRecommend, "_configDiamond", "Config/Recommend/Payment/ConfigDiamond");
    // The flag counts at load time only: if it changes later, the held table stays as it is until
    // the slot is emptied and read again.
    if (QSystem::instance()->features.eventOfferCampaignIsTier1) RemoveFirstRow("_configDiamond");
    return table;
}
// A variant that arrives later replaces these tables at once.
#define EVERY_TIME(property, Class, path)                                                             \
    Shared<Class> ConfigManager::property() {                                                         \
        return std::static_pointer_cast<Class>(Read("_" #property, #Class, List<std::string>{path})); \
    }
// The one-element list selects the Read overload for several paths, and no Held check comes before
// it. Each call goes to the file again, so keep the result instead of asking for the property
// inside a loop.
EVERY_TIME(configBattleTrialEvent, ConfigBattle, "DataEvents/Configs/ConfigBattleEventTrial")
EVERY_TIME(configBattleTrialEventPart2, ConfigBattle, "DataEvents/Configs/ConfigBattleEventTrialPart2")
EVERY_TIME(configMissionTrialEvent, ConfigMission, "DataEvents/Configs/ConfigMissionEventTrial")
#undef EVERY_TIME

Shared<ConfigBattle> ConfigManager::configBattleSkinTrial() {
    // The smallest int is neither 1 nor 2, so a table asked for before any setup is the "v2" one.
    if (!Held<ConfigBattle>("_configBattleSkinTrial")) SetupBattleSkinTrial(std::numeric_limits<int>::min());
    return Held<ConfigBattle>("_configBattleSkinTrial");
}

void ConfigManager::SetupBattleSkinTrial(int BPNewUserId) {
    // Read fills a slot only once, so without this the table of the previous group would stay.
    Empty("_configBattleSkinTrial");
    const char* suffix = BPNewUserId == 1 ? "bpn1" : BPNewUserId == 2 ? "bpn2" : "v2";
    Read("_configBattleSkinTrial", "ConfigBattle", std::string("Config/Map/ConfigBattleSkinTrial_") + suffix);
}

Shared<ConfigMission> ConfigManager::GetConfigMission(int spawnVersion) {
    // Versions other than 1 and 2 fall back to configMission. Version 1 goes through
    // configMissionV2, so in the special space it gives what the event has stored, or none.
    return spawnVersion == 2 ? configMissionV3() : spawnVersion == 1 ? configMissionV2() : configMission();
}

// --- Without a file, and without a loader -----------------------------------------------------------------

#define ALWAYS_EMPTY(property, Class)                                             \
    Shared<Class> ConfigManager::property() {                                     \
        return std::static_pointer_cast<Class>(ReadEmpty("_" #property, #Class)); \
    }
// No path is involved here: ReadEmpty supplies the table. The ONLY_HELD properties further down
// give none until a table is stored for them. Storing needs the exact slot name: ONLY_HELD looks
// under "_" and the property's name, OF_SHORT_TIME_EVENT under the bare class name.
ALWAYS_EMPTY(configChallengeMode, ConfigChallengeMode)
ALWAYS_EMPTY(configDroneUpgradeEffect, ConfigWeaponUpgradeEffect)
ALWAYS_EMPTY(configHandSkin, ConfigHandSkin)
ALWAYS_EMPTY(configHandSkinExtend, ConfigHandSkinExtend)
ALWAYS_EMPTY(configFreeOfferPack, ConfigRecommendPack)
#undef ALWAYS_EMPTY

#define ONLY_HELD(property, Class)            \
    Shared<Class> ConfigManager::property() { \
        return Held<Class>("_" #property);    \
    }
ONLY_HELD(configRovivuBuff, ConfigParam)
ONLY_HELD(configRovivuBoss1, ConfigParam)
ONLY_HELD(configVelocity, ConfigParam)
ONLY_HELD(configRateGroupRovivu, ConfigRateGroupRovivu)
ONLY_HELD(configRateCompetency, ConfigRateCompetency)
#undef ONLY_HELD

#define OF_SHORT_TIME_EVENT(Class)            \
    Shared<Class> ConfigManager::Class() {    \
        return Held<QProject::Class>(#Class); \
    }
OF_SHORT_TIME_EVENT(ConfigEventShortTimeMilestone)
OF_SHORT_TIME_EVENT(ConfigESTLeaderboard)
OF_SHORT_TIME_EVENT(ConfigESTTokenDrop)
OF_SHORT_TIME_EVENT(ConfigESTHiddenObject)
OF_SHORT_TIME_EVENT(ConfigESTTokenBooster)
OF_SHORT_TIME_EVENT(ConfigESTSpinMachineLevel)
OF_SHORT_TIME_EVENT(ConfigESTSpinMachineRewardBase)
OF_SHORT_TIME_EVENT(ConfigESTSpinMachineRewardPattern)
#undef OF_SHORT_TIME_EVENT

}  // namespace QProject
