/*
 * Lets a tester move the player's progress from the console: missions, tutorial, quests, rewards,
 * mode levels and plays, the user id and a restart. The table at the end ties a command word to a
 * handler, which gets the line split into words, with the command at 0 and its arguments from 1.
 * Handlers change the user data or call the manager of a mode, then return the text to show, which
 * may be empty. Jumps on the map go through CheatMission, either directly or by way of SkipTo, and
 * so need the map to have been shown.
 */
#include "battle/hud/MainUIEvent.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/progression/ConfigMedal.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/device/UDID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapView.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/quests/QuestManager.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"
#include "tutorial/CheatTutorial.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

namespace {

// --- Missions ---------------------------------------------------------------------------------------------

/// As if all before it were won. Throws before the map was shown.
void SkipTo(int mission) {
    // Set before the jump and not reset here, so tutorials stay skipped afterwards, even when the
    // next line throws.
    QuickTutorial::SkipTutorial = true;
    ControlMapView::instance()->CheatMission(mission);
}

std::string ForceMissionOnMap(const ConsoleWords& words) {
    // misID() returns a reference, so the forced mission is stored before it is checked. Typing -5
    // stores 0 and reports the removal; typing 7 stores 7 and then moves the map.
    const int mission = FastPlay::misID() = std::max(Strict(words, 1), 0);
    if (mission < 1) return "Remove force mission ";
    ControlMapView::instance()->CheatMission(mission);
    return format("Force mission {0}", mission);
}

std::string SkipMissions(const ConsoleWords& words) {
    const int mission = Strict(words, 1);
    // Below 1 there is nothing to skip to, so the line is handed on, and ForceMissionOnMap reads
    // the same word again and clears the forced mission. From 1 upwards the forced mission is left
    // alone, and SkipTo turns the tutorial off as well.
    if (mission < 1) return ForceMissionOnMap(words);
    SkipTo(mission);
    return format("Force mission {0}", mission);
}

std::string ClaimTrials(const ConsoleWords& words) {
    const std::optional<int> count = Required(words, 1);
    if (!count) return {};
    List<int>& claimed = User().trialMissionClaimReward;
    // The count itself is left out: 4 marks trials 1, 2 and 3 as claimed. Trials already in the
    // list are passed over, so running the command twice adds no duplicates, and a smaller count
    // takes nothing back.
    for (int trial = 1; trial < *count; ++trial) {
        if (!claimed.contains(trial)) claimed.add(trial);
    }
    return format("Cheat trial mission to :{0}", *count);
}

/// A zombie by its id, or by its kind and perhaps its level.
struct WantedZombie {
    // Zero means no id was given. In the same way, None stands for no kind and level 0 for any
    // level.
    int id = 0;
    RovivuModel model = RovivuModel::None;
    int level = 0;

    // An id matches whatever the level; the level narrows a search by kind alone. With a kind and
    // level 3, a row of that kind at level 2 fails unless atAnyLevel is set. An id without a row
    // in the table matches nothing.
    bool Is(int rovivuId, bool atAnyLevel) const {
        const Shared<RovivuRecord> row = Tables().configRovivu()->GetRovivuRecord(rovivuId);
        if (!row) return false;
        const bool isKind = model != RovivuModel::None && row->rovivuType == int(model);
        return (id > 0 && rovivuId == id) || (isKind && (atAnyLevel || level == 0 || row->level == level));
    }
    bool IsIn(int battleId) const {
        const Shared<BattleConfig> battle =
            Tables().configBattle()->GetConfigByID(battleId, MissionType::Normal);
        if (!battle) return false;
        // A battle with a boss is judged by that boss alone, at any level, and its spawn rows are
        // not searched.
        if (battle->bossID != 0) return Is(battle->bossID, true);
        // SpawnV2 picks the mission table and missionID the rows within it. One matching row is
        // enough, and here the wanted level counts.
        const auto rows = Tables().GetConfigMission(battle->SpawnV2)->GetConfigByMission(battle->missionID);
        return rows && rows->findIndex([this](const auto& row) { return Is(row->IDRovivu, false); }) >= 0;
    }
};

/// "-find_zb ZOMBIE [FIRST BATTLE] [LEVEL]" moves the player up to the battle that brings it.
std::string FindZombie(const ConsoleWords& words) {
    constexpr int kUsualFirst = 10, kMostBattles = 1000;
    if (words.size() < 2) return {};
    WantedZombie wanted{.level = words.size() > 3 ? Lenient(words, 3) : 0};
    // A word that reads as a number is taken as an id. Otherwise it must be the name of a
    // RovivuModel, and an unknown name ends the search before the player is moved.
    if (!tryParse(words[1], wanted.id)) {
        std::int64_t model = 0;
        if (!enumOf<RovivuModel>().read(words[1], model)) return "Cannot parse " + words[1];
        wanted.model = RovivuModel(model);
    }
    // The usual first battle serves both when the word is left out and as the fallback handed to
    // Lenient.
    const int first = words.size() > 2 ? Lenient(words, 2, kUsualFirst) : kUsualFirst;
    int found = 0;
    // Stops at the first battle that fits, so the lowest one in the range wins. Starting at 10,
    // battles 10 to 1009 are tried.
    for (int i = 0; i < kMostBattles && found == 0; ++i) found = wanted.IsIn(first + i) ? first + i : 0;
    // One less than the battle found goes to SkipTo: a zombie found in battle 25 gives 24, while
    // the reply names 25.
    SkipTo(found - 1);
    return format("Rovivu {0} spawn at mission {1}", wanted.model, found);
}

/// Side missions are no longer kept, so all that is left is the save.
std::string AddSideMission(const ConsoleWords& words) {
    // The number must be there for the command to run, but its value is not used.
    if (!Required(words, 1)) return {};
    // The flag goes up before SaveGame, so that the save already sees the resources as changed.
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->SaveGame();
    return "Add side mission to list DONE !!!!";
}

std::string CompleteTutorial(const ConsoleWords&) {
    constexpr int kFirstFreeMission = 4, kFirstGun = GUNID::FlameThrower, kSecondGun = GUNID::XM1014;
    // Lessons are stopped before the map, the guns and the clock are touched, so that none is
    // still running while its surroundings change.
    CheatTutorial::StopLessons();
    ControlMapView::instance()->CheatMission(kFirstFreeMission);
    QSystem& system = *QSystem::instance();
    // The guns enter the inventory first, because two of them are put into slots right after. The
    // AK47 is added but not equipped.
    for (const int gun : {GUNID::AK47, kSecondGun, kFirstGun})
        system.guns.InventoryUpdate(gun, User().GunLevel(), true);
    system.guns.EquipedItems(DataPlayerDefault::Default_SlotEqui1, kFirstGun);
    system.guns.EquipedItems(DataPlayerDefault::Default_SlotEqui2, kSecondGun);
    // Puts the game back to normal speed, whatever time scale was in force.
    TimeScaleManager::SetTimeScale(1);
    // The battle screen may not exist, and then the handle is empty and this step is skipped. When
    // it does exist, the running battle is won through its own cheat button.
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->BtnCheatWinOnClick();
    return {};
}

// --- Quests and rewards -----------------------------------------------------------------------------------

std::string CountFeat(const ConsoleWords& words) {
    std::int16_t id = 0;
    int amount = 0;
    // Line breaks are taken out of both words before they are parsed. The tests stop at the first
    // failure, so words[2] is not touched on a line that is too short.
    const bool isRead = words.size() > 2 && tryParse(replaceAll(words[1], "\n", ""), id) &&
                        tryParse(replaceAll(words[2], "\n", ""), amount);
    // An unreadable line and an id without a record both end up as an empty pointer, which is why
    // one message covers the two cases.
    const Shared<FeatRecord> feat =
        isRead ? Tables().configFeats()->FirstWith(&FeatRecord::id, id) : Shared<FeatRecord>();
    if (!feat) return "Fail! Wrong params!";
    QuestManager::Counter(QuestType(feat->questType), feat->objectId);
    // Sent after the counter has moved, so that whoever refreshes the medal on this event finds
    // the new count.
    GameDirector::Events().HandleEvent(MedalSystemUIActionEvent(Query::Create("RefreshCurrentMedal")));
    return format("Feat {0} progress + {1}", id, amount);
}

std::string CompleteQuests(const ConsoleWords&) {
    // The counter is raised to its objective together with the status, so the two agree. The list
    // holds shared pointers, so the writes reach the stored quests themselves.
    for (const Shared<DailyQuestData>& quest : User().dailyQuestData()) {
        quest->curCounter = quest->counterObjective;
        quest->status = DailyQuestStatus::DONE;
    }
    return {};
}

std::string AgeDailyBonus(const ConsoleWords& words) {
    const std::optional<int> days = Required(words, 1);
    if (!days) return {};
    // Takes the days off the stored day count: with 10 stored, 3 leaves 7. A negative number adds
    // days.
    User().countLastDayGift -= *days;
    return format("daily bonus day {0}", *days);
}

/// The number of a line that has nothing else after its command.
std::optional<int> OnlyNumber(const ConsoleWords& words) {
    // Exactly two words are wanted, so "-lcp 5 6" counts as having no number, just like "-lcp"
    // alone.
    return words.size() == 2 ? Required(words, 1) : std::nullopt;
}

std::string AdvanceLegacyCollection(const ConsoleWords& words) {
    // No number becomes 0, so it is turned away by the same test as zero and negative amounts.
    const int amount = OnlyNumber(words).value_or(0);
    if (amount < 1) return {};
    // The setter takes the new total and not the increase: 12 completed and an amount of 3 give
    // 15.
    QSystem::instance()->properties.SetLegacyCollectionMissionProgress(
        User().legacyCollectionMainMissionCompleted + amount);
    return format("Legacy collection progress increase {0}", amount);
}

std::string SetEventBossKills(const ConsoleWords& words) {
    const std::optional<int> count = OnlyNumber(words);
    // The assignment inside the call stores the count and passes it on to be printed.
    return count ? format("Set event boss killed = {0}", User().EST_NumOfBossKill = *count) : "";
}

std::string AddIdleTime(const ConsoleWords& words) {
    const std::optional<int> minutes = OnlyNumber(words);
    if (!minutes) return {};
    // Idle time is measured from a start, so more of it is gained by moving the start back: 30
    // puts it 30 minutes earlier. The start is in ticks, hence the factor.
    User().SetAFKStartTime(User().EST_afkStartTime - *minutes * Span::kPerMinute);
    return format("Afk reward added more {0} mins", *minutes);
}

// --- Modes ------------------------------------------------------------------------------------------------

constexpr int kUsualPlays = 3;

std::string SetTowerFloor(const ConsoleWords& words) {
    TowerInfoView::SetCurTower(Lenient(words, 1));
    return format("Cheat TowerMode to level {0}", Lenient(words, 1));
}
std::string AddFarmLevels(const ConsoleWords& words) {
    // Without a number one level is added. The word is read again for the reply, with the same
    // fallback, so both agree.
    FarmModeManager::CheatAddLevel(Lenient(words, 1, 1));
    return format(" Add FarmMode Level{0}", Lenient(words, 1, 1));
}
template <bool kForAds>
std::string AddFarmPlays(const ConsoleWords& words) {
    // Without a number three plays are added. The template argument chooses between the ordinary
    // limit and the one for ads, giving one function for "-fm_limit" and one for "-fm_limit_ad".
    FarmModeManager::CheatAddLimitPerDay(Lenient(words, 1, kUsualPlays), kForAds);
    return format(" Add FarmMode Limit{0}", Lenient(words, 1, kUsualPlays));
}
std::string AddRaidPlays(const ConsoleWords& words) {
    RaidBossManager_QV2::CheatAddLimitPerDay(Lenient(words, 1, kUsualPlays));
    return format(" Add RaidBoss Limit {0}", Lenient(words, 1, kUsualPlays));
}
std::string AddRaidPlaysForAds(const ConsoleWords& words) {
    RaidBossManager_QV2::CheatAddLimitAdsPerDay(Lenient(words, 1, kUsualPlays));
    return format(" Add RaidBoss Limit Ads {0}", Lenient(words, 1, kUsualPlays));
}
std::string NewRaidBoss(const ConsoleWords&) {
    // Init comes before the new boss is generated; ChooseRaidBoss goes straight to its generator.
    RaidBossManager_QV2::Init();
    RaidBossManager_QV2::GenerateNewBoss(true);
    return " Generate new boss  ";
}
std::string ChooseRaidBoss(const ConsoleWords& words) {
    const std::optional<int> index = Required(words, 1);
    if (!index) return {};
    RaidBossManager_QV2::GenerateBossByIndex(*index);
    return format(" Generate new boss by index {0}", *index);
}

// --- The player -------------------------------------------------------------------------------------------

std::string NewUserId(const ConsoleWords&) {
    User().udid = UDID::GenUserID();
    return "Gen userid success!";
}
std::string Restart(const ConsoleWords&) {
    QSystem::instance()->RestartGame(0.1f);
    return {};
}

// Two entries point at instances of the same template, AddFarmPlays; the others have a function of
// their own.
const RegisterCommands kProgressCommands = {{"-mission", ForceMissionOnMap},
                                            {"-skip", SkipMissions},
                                            {"-trial", ClaimTrials},
                                            {"-find_zb", FindZombie},
                                            {"-sm_add", AddSideMission},
                                            {"-complete_tutorial", CompleteTutorial},
                                            {"-feat", CountFeat},
                                            {"-completequest", CompleteQuests},
                                            {"-db", AgeDailyBonus},
                                            {"-lcp", AdvanceLegacyCollection},
                                            {"-eventbosskill", SetEventBossKills},
                                            {"-afkadd", AddIdleTime},
                                            {"-towermode", SetTowerFloor},
                                            {"-fm_lv", AddFarmLevels},
                                            {"-fm_limit", AddFarmPlays<false>},
                                            {"-fm_limit_ad", AddFarmPlays<true>},
                                            {"-rb_addlm", AddRaidPlays},
                                            {"-rb_addlm_ads", AddRaidPlaysForAds},
                                            {"-rb_gen", NewRaidBoss},
                                            {"-rb_gen_index", ChooseRaidBoss},
                                            {"-gen_userid", NewUserId},
                                            {"-restart", Restart}};

}  // namespace

}  // namespace QProject
