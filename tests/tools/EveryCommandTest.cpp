/*
 * Runs console lines from tables and checks the reply of each and, where a check is given, the
 * state it leaves behind. Five static functions build the tables, and one test walks them in a
 * fixed order within a single session, so later lines meet what earlier ones did. Lines whose
 * replies vary or arrive after some frames, and those that leave the map, are run afterwards in
 * loops of their own. The first word of each line is collected on the way and finally held against
 * ConsoleCommand::all(), so an untried command makes the test fail.
 */
#include <functional>

#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/device/OptimizeController.h"
#include "core/system/FeatureState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/object/World.h"
#include "engine/services/Notifications.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/offers/dialogs/DialogPromoPack.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "net/RealTimeController.h"
#include "services/ads/AdsController.h"
#include "services/ads/native/NativeAdsDebugger.h"
#include "services/ads/native/NativeAdsManager.h"
#include "tests/tools/ConsoleGame.h"
#include "tools/HUDFPS.h"
#include "tools/console/ConsoleCommand.h"
#include "tools/debug/BoxLogs.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {
namespace {

/// A line, the reply, and what it has changed; without that the reply is all there is.
struct Line {
    const char* line;
    std::string reply;
    // Called straight after the line with no frame in between, so it can only test what the
    // command does at once.
    std::function<bool()> hasWorked = {};
};

// A reference to the live state, fetched anew at each call, so a check sees what the command has
// just written. It needs QSystem to exist, which the fixture has waited for.
SystemState& State() {
    return QSystem::instance()->state;
}
// Hands out the stored data itself, so the test can both set the times and read them back. The
// event must have season data.
SeasonData& Season(EventID event) {
    return *PassSystem::GetSeasonData(event);
}
// Compares only the beginning of each recorded call, so arguments may be left off; a call made
// earlier in the session counts as well.
bool WasCalled(std::string_view service) {
    for (const std::string& call : services().calls) {
        if (call.starts_with(service)) return true;
    }
    return false;
}
// The fallback -99 keeps a missing key apart from a stored 0 or 1.
int Prefs(std::string_view key) {
    return PlayerPrefs::GetInt(key, -99);
}

class EveryCommand : public Console {
protected:
    static List<Line> Player();
    static List<Line> Passes();
    static List<Line> Events();
    static List<Line> Tools();
    static List<Line> Progress();
};

// Rows build on each other, so keep their order. Cash and gold are reset first, which lets the
// next row compare an exact sum. Gun 7 is added, set to level 4 and then removed. Card 1 gets an
// amount of 5, then level -4, which ends as 0, then level 1 from the reset, and is deleted at
// last. Both spinner ticket commands feed the same counter: 40 and 40 give at least 80.
List<Line> EveryCommand::Player() {
    return {
        {"-resetcash", "Reset cash", [] { return User().GameMoney() == 0; }},
        {"-addcash 120", "Add 120 cash", [] { return User().GameMoney() == 120; }},
        {"-resetgold", "Reset gold", [] { return User().payMoney == 0; }},
        {"-addgold 7", "Add 7 gold", [] { return User().payMoney == 7; }},
        {"-adddiamond 3", "Add 3 diamond"},
        {"-addcoin 5", "Add est coin: 5", [] { return User().EST_coin == 5; }},
        {"-addtoken 6", "Add est token: 6", [] { return User().EST_currentToken == 6; }},
        {"-addhijackticket 4", "Add hijack ticket: 4", [] { return User().hijackTicket >= 4; }},
        {"-addraidbossticket 4", "Add raidboss ticket: 4", [] { return User().raidBossTicket >= 4; }},
        {"-addluckyspinnerticket 40", "Add lucky spinner ticket: 40",
         [] { return User().luckySpinnerTicket >= 40; }},
        {"-addwheeloffortuneticket 40", "Add lucky spinner ticket: 40",
         [] { return User().luckySpinnerTicket >= 80; }},
        {"-add_spinner_ads 1", ""},
        {"-add_spinner_free 1", ""},
        {"-addgre 1", "Add 1 grenade"},
        {"-addaid 1", "Add 1 aidkit"},
        {"-addboost 1 2", "NeverReload has been added 2"},
        {"-addbox 1 3", "High has been added 3"},
        {"-boost 0 30", "Add boost success!",
         [] { return BattleItemManager::GetBoostQuantity(BoostType::Toxic) >= 30; }},
        {"-boosttime 0 60", "Add boost time success!"},
        {"-consum 0 30", "Add consumable success!",
         [] { return BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade) >= 30; }},
        {"-supplybox lv 1 2", "Set booster Damage to level 2"},
        {"-addgun 7", "Add gun id 7", [] { return User().Inventory().contains(7); }},
        {"-gun -lv 4 -id 7", "Reset GunId 7 level 4", [] { return User().Inventory().get(7) == 4; }},
        {"-removegun 7", "Remove gun id 7", [] { return !User().Inventory().contains(7); }},
        {"-removegun 6", "Fail! gun Id wrong params!"},
        {"-gun -id 7", "Fail! Reset level gun wrong params!"},
        {"-allgun", "Unlock all guns success!", [] { return User().Inventory().size() > 10; }},
        {"-allskin", "Unlock all gun skin success!"},
        {"-allgloves", "Unlock all gloves success!"},
        {"-gunskin AK47_1", "Add gun skin sucess: AK47_1",
         [] { return QSystem::instance()->skins.isOwnedGunSkin("AK47_1"); }},
        {"-unhide_skin", "Show All Skin In Gun Shop", [] { return FastPlay::UnhideSkin(); }},
        {"-addlv 5", "Add level Success! 5", [] { return User().GunLevel() == 5; }},
        {"-rank 2", "Up Rank To: 2", [] { return User().RankLevel() == 2; }},
        {"-techgetalllevel 2", ""},
        {"-zb_kill 10 44", " Add Gun Kill AK47 -- Kill: 44", [] { return User().GunKillZb.get(10) == 44; }},
        {"-unlockallcards", "Unlock all cards", [] { return CardSystemController::CheatUnlockAllCards(); }},
        {"-cheatcard 1 5", "Add card 1; amount: 5",
         [] { return CardSystemController::GetCardInfoByID(1).Quantity == 5; }},
        {"-cheatcardlv 1 -4", "Cheat card 1 to lv 0",
         [] { return CardSystemController::GetCardInfoByID(1).Level == 0; }},
        {"-resetcardslv", "Reset all cards level",
         [] { return CardSystemController::GetCardInfoByID(1).Level == 1; }},
        {"-deletecard 1", "Delete card 1;",
         [] { return !CardSystemController::DicActiveCard().contains(1); }},
        {"-deleteallcards", "Delete all cards", [] { return CardSystemController::DicActiveCard().empty(); }},
        {"-gachalv 3", "Gacha Level Now: 3", [] { return BoxGachaManager::PlayerGachaLevel() == 3; }},
        {"-resetboxopencount", "Reset box open count"},
        {"-elo_gacha_box_lv 2", ""},  // no such event runs
        {"-elo_gacha_box_rate 1 2 x 4 5", "",
         [] {
             // The rates are stored one at a time: 2 is already in place at index 1 when x fails
             // to parse, but the cheat isn't switched on. The next row, with five numbers, does
             // that.
             return ELOGachaBoxController::CheatRateGachaBox()[1] == 2 &&
                    !ELOGachaBoxController::IsCheatRate();
         }},
        {"-elo_gacha_box_rate 1 2 3 4 5", "Set rate gacha box 1;2;3;4;5",
         [] { return ELOGachaBoxController::IsCheatRate(); }},
    };
}

// An end time used as a fixed starting point for the skip commands. A million seconds is about
// 11.6 days, so even the longest skip, two days, leaves it positive.
constexpr std::int64_t kLater = 1'000'000 * Span::kPerSecond;

List<Line> EveryCommand::Passes() {
    using enum EventID;
    List<Line> lines;
    struct Clock {
        const char *line, *reply;
        EventID event;
        std::int64_t ticks;
    };
    // Static, because the lambdas below keep references to its rows and run after this function
    // has returned. With a plain local array those references would dangle.
    static constexpr Clock kClocks[] = {
        {"-spass_skip_day 2", "Increase season pass skip 2day", BATTLEPASS_SEASONPASS, 2 * Span::kPerDay},
        {"-spass_skip_hour 3", "Increase season pass skip 3hour", BATTLEPASS_SEASONPASS, 3 * Span::kPerHour},
        {"-spass_skip_min 4", "Increase season pass skip 4min", BATTLEPASS_SEASONPASS, 4 * Span::kPerMinute},
        {"-hspass_skip_day 2", "Headshot master skip 2day", BATTLEPASS_HEADSHOT_MASTER, 2 * Span::kPerDay},
        {"-hspass_skip_hour 3", "Headshot master skip 3hour", BATTLEPASS_HEADSHOT_MASTER, 3 * Span::kPerHour},
        {"-hspass_skip_min 4", "Headshot master skip 4min", BATTLEPASS_HEADSHOT_MASTER, 4 * Span::kPerMinute},
        {"-sc_skip_day 2", "survival cup skip 2day", SURVIVAL_CUP, 2 * Span::kPerDay},
        {"-sc_skip_hour 3", "survival cup skip 3hour", SURVIVAL_CUP, 3 * Span::kPerHour},
        {"-sc_skip_min 4", "survival cup skip 4min", SURVIVAL_CUP, 4 * Span::kPerMinute},
        {"-us_skip_day 2", "Ultimate streak skip 2days", ULTIMATE_STREAK, 2 * Span::kPerDay},
        {"-us_skip_hour 3", "Ultimate streak skip 3hours", ULTIMATE_STREAK, 3 * Span::kPerHour},
        {"-us_skip_min 4", "Ultimate streak skip 4min", ULTIMATE_STREAK, 4 * Span::kPerMinute},
        {"-br_skip_min 4", "Bullet rush skip 4min", BULLET_RUSH, 4 * Span::kPerMinute}};
    for (const Clock& clock : kClocks) {
        // The loop's clock is itself a reference, so the capture leads to the table row and not to
        // a loop variable that is gone by then.
        lines.add({clock.line, clock.reply, [&clock] {
                       const bool isRight = Season(clock.event).endTimeInTick == kLater - clock.ticks;
                       // Puts the end back for the next row; otherwise -spass_skip_hour 3 would
                       // find the two days of the row before missing as well. The comparison is
                       // made first, and because of this reset the check is good for one call per
                       // line.
                       Season(clock.event).endTimeInTick = kLater;
                       return isRight;
                   }});
    }
    // The waiting rows look for a next start of 0, which the test has set to 5 beforehand.
    // -spass_tier 2 adds to the tier in place, so the check for 3 counts on a start at tier 1. The
    // last sale time is stored by one row, and the next removes its key by passing -1.
    lines.addRange(List<Line>{
        {"-spass_skip_waiting", "Next season pass ready, restart game :(",
         [] { return Season(BATTLEPASS_SEASONPASS).nextStartInTick == 0; }},
        {"-hspass_skip_waiting", "Next headshot master ready, restart game :(",
         [] { return Season(BATTLEPASS_HEADSHOT_MASTER).nextStartInTick == 0; }},
        {"-sc_skip_waiting", "Next survival cup ready, restart game :(",
         [] { return Season(SURVIVAL_CUP).nextStartInTick == 0; }},
        {"-us_skip_waiting", "Next ultimate streak ready, restart game :(",
         [] { return Season(ULTIMATE_STREAK).nextStartInTick == 0; }},
        {"-br_skip_waiting", "Next bullet rush ready, restart game :(",
         [] { return Season(BULLET_RUSH).nextStartInTick == 0; }},
        {"-spass_skip_min abc", "Cheat Season Pass Failed!!! "},
        {"-spass_tier 2", "Increase season pass tier 2",
         [] { return PassSystem::SeasonPassData().passTier == 3; }},
        {"-spass_score 20", "Increase season pass score 20"},
        {"-spass_season 1", "Force season pass season = 1",
         [] {
             // Forcing season 1 also sets the last season to the one before it, 1 - 1 = 0.
             return PassSystem::SeasonPassData().seasonId == 1 &&
                    PassSystem::SeasonPassData().lastSeasonId == 0;
         }},
        {"-hspass_score 20", "Increase headshot master score 20"},
        {"-sc_score 20", "Increase survival cup score 20",
         [] { return PassSystem::survivalCupData().IsBoardChange(); }},
        {"-sc_season x", "Cheat survival cup Failed!!! "},
        {"-sc_season 4", "Force survival cup season = 4",
         [] { return PassSystem::survivalCupData().seasonId == 4; }},
        {"-br_score 20", "Increase bullet rush score 20",
         [] { return PassSystem::bulletRushData().IsBoardChange(); }},
        {"-us_wingame", "You win in this streak!", [] { return UserUltimateData::IsStreakChange(); }},
        {"-us_losegame", "You lose in this streak!"},

        {"-qpass_reset", "", [] { return PassSystem::DailyPassData().startTimeInTick == 0; }},
        {"-qpass_remain 60", "Daily pass not inited"},
        {"-qpass_season 3", "Daily pass not inited"},
        {"-qpass_exp 5", "Add EXP QuestPass: 5"},
        {"-qpasslastsale_time 30", "Daily pass last sale pack time: 30 minutes",
         [] { return Prefs("cheatEndSeaonSkinPacksLimitedTime") == 30; }},
        {"-qpasslastsale_time -1", "Remove cheat daily pass last sale pack time",
         [] { return !PlayerPrefs::HasKey("cheatEndSeaonSkinPacksLimitedTime"); }},
        {"-rpass_reset", "", [] { return PassSystem::RaidPassData().startTimeInTick == 0; }},
        {"-rpass_update_remain", ""},  // it hasn't begun
        {"-rpass_exp x", "Add EXP RaidPass Failed!!! "},
        {"-rpass_set_start 2026/13/40 x", "Wrong format !!! "},
        {"-rpass_set_end 2026/03/01", ""},
        {"-rpass_set_interval x", "Wrong format !!! "},
        {"-rpass_set_duration x", "Wrong format !!! "},
        {"-insert_leaderboard a 5 VN pay", ""},  // no event to enter scores for
        {"-addrange_leaderboard 5 a 1-9 VN pay", ""},
    });
    return lines;
}

// A word where a number belongs has different outcomes: -cashgoldpromoremain soon counts as 0
// seconds, while -timegrowth x is refused. -segmentltv wants two numbers joined by a comma, so 3,7
// is taken and 3 is not. The -ccb_time row with -1 deletes the key that the row before it has
// stored, so these two must stay in order.
List<Line> EveryCommand::Events() {
    return {
        {"-gfreset", "Please reset Golden Fortune in WM!"},  // there is none yet
        {"-gftime 5", "Please cheat time end Golden Fortune in WM!"},
        {"-gfend", "Please force end Golden Fortune in WM!"},
        {"-gfnext", "Please force new Golden Fortune in WM!"},
        {"-ddealer_reset", "Reset Diamond Dealer Data Done!"},
        {"-set_elo_local x", "Invalid request, please unlock event"},
        {"-fundreset", "Growth Fund Reset All!"},
        {"-fundget 10", "Growth Fund Cheat Mission 10"},
        {"-timegrowth x", "Cheat growth fund time fail!"},
        {"-resetcashgoldpromo", "Reset cash gold promotion"},
        {"-cashgoldpromoremain 90", "Cash gold promotion remaining time: 90s"},
        {"-cashgoldpromoremain soon", "Cash gold promotion remaining time: 0s"},
        {"-piggystep 3", "PIGGYBANK STEP: 3", [] { return User().piggyBank_CurStep == 3; }},
        {"-piggylevel 1", "PIGGYBANK LEVEL: 1"},
        {"-piggyend 60", "PIGGYBANK LAST TIME "},
        {"-piggyreset", "PIGGYBANK RESET ALL!!!"},
        {"-promoshow", "Re-Show All Promo"},
        {"-ccb_time 20", "Combo card box pack time: 20 minutes",
         [] { return Prefs("cheatComboCardBoxPackLimitedTime") == 20; }},
        {"-ccb_time -1", "Remove cheat combo card box pack time",
         [] { return !PlayerPrefs::HasKey("cheatComboCardBoxPackLimitedTime"); }},
        {"-segmentltv 3,7", "Active segment ltv (3 : 7)",
         [] { return FastPlay::instance()->segmentLtvCPIPack == 3; }},
        {"-segmentltv 3", "Param segmentltv incorect (xx,yy)"},
        {"-segmentltv2 -cpi 2.0", "Active segment ltv ( source:interstitial ads ; cpi:2.0)",
         [] { return FastPlay::segmentLtvCheatType() == 1; }},
        {"-segmentltvads key",
         "Active segment ltv Ads Offer! (interstitial ads; campaign-name|demo-xxx-01|key|abc)",
         [] { return User().appsflyerCampaignID == "123456"; }},
        {"-usertype free", "Change user type to FREE!"},
        {"-abtest 1", ""},
        {"-localconfig", "", [] { return FastPlay::localConfig() && Prefs("cheatLocalResource") == 1; }},
        {"-rating", ""},
    };
}

// Several rows undo an earlier one. -log opens the log box and then closes it, -logoff is followed
// by -logon, and -timescale 2 by 1, so that the frames run later pass at normal speed.
// -fakenetstate 1 must precede the -getpref row that reads 1, and -setpref then changes the same
// key to 0.
List<Line> EveryCommand::Tools() {
    // Building this list already calls ChangeLanguage once, before its first row runs. substr(12)
    // drops the twelve characters of the prefix, so the literal checks the prefix and the
    // function's own result supplies the rest. -endless 17 is cut to a multiple of five, 15, which
    // is stored, and the reply names the wave after it, 16.
    return {
        {"-fps on", "show fps", [] { return QSystem::instance()->showFps; }},
        {"-fps On", "Fail! Wrong params!"},
        {"-hudfps", "", [] { return HUDFPS::Instance() && HUDFPS::Instance()->object().isActive(); }},
        {"-fpsmonitor", "", [] { return bool(FastPlay::instance()->fpsMonitor); }},
        {"-opt", "", [] { return OptimizeController::Instance()->Root->isActive(); }},
        {"-explorers on", "Explorers are drawn"},
        {"-log", "", [] { return bool(world().first<BoxLogs>()); }},
        {"-log", "Toggle console", [] { return !world().first<BoxLogs>(); }},
        {"-logoff", "", [] { return !log::theLog().takes(Log::Level::Info, Log::Channel::Game); }},
        {"-logon", "", [] { return log::theLog().takes(Log::Level::Debug, Log::Channel::Game); }},
        {"-dfx on", "Debug fx ON", [] { return Prefs("ppDebug") == 1; }},
        {"-dfx2 on", "Debug fx2 ON", [] { return DialogPromoPack::IsDebug(); }},
        {"-maplog on", "MAP UGUI LOG ON", [] { return ControlMapHelper::IsLog(); }},
        {"-bundle_version", ""},
        {"-memory", ""},
        {"-lowmem", "Trigger low memory", [] { return State().TriggerLowMemory; }},
        {"-load_base_atlas", "Load base atlas"},
        {"-unload_atlas", "Unload atlas"},
        {"-rbd a b", "Replace bundle a with b", [] { return State().cheatBundleNames.get("a") == "b"; }},
        {"-camset 1", "Set Camera Depend On Fog Weather True", [] { return State().camFogDepend; }},
        {"-copyobject nothing nowhere", "There is no object nothing"},
        {"-debugnativeads 1", "Active native ads debugger",
         [] { return NativeAdsManager::Instance()->_debugger->object().isActive(); }},
        {"-debugnativeads abc", "Deactive native ads debugger",
         [] { return !NativeAdsManager::Instance()->_debugger->object().isActive(); }},
        {"-rewardedads off", "Rewarded Ads: off", [] { return !AdsController::EnableRewardedAds(); }},
        {"-interstitialads off", "Interstitial Ads: off",
         [] { return !AdsController::EnableInterstitialAds(); }},
        {"-adtestsuite", "The ad service's own test was launched"},
        {"-skip_rw_ads", "Claim rewards without ads watch", [] { return FastPlay::IsSkipRWAds(); }},
        {"-fblog disable", "Statistics are disabled",
         [] { return WasCalled("analytics.setCollecting False"); }},
        {"-enable_sourcesink_log", "Enable local log source/sink",
         [] { return FastPlay::instance()->_isAllowLocalLogSourceSink; }},
        {"-noti 3 10601 60", "Push Test Notifications",
         [] { return !services().notifications->planned().empty(); }},
        {"-noti_all x 10601 60", "Push Test Notifications all",
         [] { return services().notifications->planned().size() == 3; }},
        {"-noti_daily_01 x 10601 60", "Push Test Notifications Daily 1"},
        {"-noti_daily_02 x 10601 60", "Push Test Notifications Daily 2"},
        {"-noti_daily_03 x 10601 60", "Push Test Notifications Daily 3",
         [] { return services().notifications->planned().size() == 3; }},
        {"-lct", "Using Local Time! "},
        {"-devicetime 1", "Used device time - plz restart",
         [] { return PlayerPrefs::GetString(ServerConfigManager::PREF_USE_DEVICE_TIME) == "1"; }},
        {"-usefakenet 0", "Used device network - plz restart"},
        {"-fakenetstate 1", "Net available!"},
        {"-getpref s fakeNetworkState", "1"},
        {"-getpref i nothing", "Don't have key nothing"},
        {"-setpref fakeNetworkState 0", "fakeNetworkState = 0",
         [] { return PlayerPrefs::GetString("fakeNetworkState") == "0"; }},
        {"-setpref nothing 1", "Don't have key nothing"},
        {"-aflid", ""},
        {"-lang US", "Change lang " + FastPlay::ChangeLanguage("US").substr(12)},
        {"-hp 500", "set player hp 500", [] { return State().cheatHp == 500; }},
        {"-endless 17", "Endless will start from wave :16", [] { return State().endlessOffsetWave == 15; }},
        {"-e 17", "Endless will start from wave :16"},
        {"-limitwin 0", "Set limit win rate success!"},
        {"-gunbonus off", "Turn off gun bonus cheat"},
        {"-skill on Spear", "Spear is ON", [] { return State().listSkillCheat.contains("Spear"); }},
        {"-gunpanel", "Please active gun panel in gameplay"},
        {"-rovivu_pool_size 9", "Change zombie pool size = 9",
         [] { return RovivuPoolManager::PoolSize() == 9; }},
        {"-timescale 2", "Set timescale 2", [] { return clock().timeScale() == 2; }},
        {"-timescale 1", "Set timescale 1"},
    };
}

// -trial 3 is checked by looking for 2, one less, among the claimed rewards. -skip 9 replies like
// -mission but raises the highest mission, so GetHighestMissionID is asked and not misID. -mission
// 12 is followed by -mission 0, so no forced mission is left for the lines that come after the
// tables.
List<Line> EveryCommand::Progress() {
    return {
        {"-trial 3", "Cheat trial mission to :3", [] { return User().trialMissionClaimReward.contains(2); }},
        {"-sm_add 5", "Add side mission to list DONE !!!!"},
        {"-towermode 4", "Cheat TowerMode to level 4", [] { return TowerInfoView::CurTower() == 4; }},
        {"-feat x 1", "Fail! Wrong params!"},
        {"-completequest", ""},
        {"-db 2", "daily bonus day 2"},
        {"-lcp 1", "Legacy collection progress increase 1"},
        {"-eventbosskill 3", "Set event boss killed = 3", [] { return User().EST_NumOfBossKill == 3; }},
        {"-afkadd 30", "Afk reward added more 30 mins"},
        {"-fm_lv 1", " Add FarmMode Level1"},
        {"-fm_limit 2", " Add FarmMode Limit2"},
        {"-fm_limit_ad 2", " Add FarmMode Limit2"},
        {"-rb_addlm 2", " Add RaidBoss Limit 2"},
        {"-rb_addlm_ads 2", " Add RaidBoss Limit Ads 2"},
        {"-rb_gen", " Generate new boss  "},
        {"-rb_gen_index 1", " Generate new boss by index 1"},
        {"-skip 9", "Force mission 9",
         [] { return QSystem::instance()->missions.GetHighestMissionID() >= 9; }},
        {"-mission 12", "Force mission 12", [] { return FastPlay::misID() == 12; }},
        {"-mission 0", "Remove force mission ", [] { return FastPlay::misID() == 0; }},
        {"-find_zb homeless 3", "Rovivu Homeless spawn at mission 3"},
    };
}

// Goes through three stages: the tables, then lines that need checks of their own, then the
// comparison with the list of commands. Lines that open something over the map or leave it are run
// last, since no line after them could count on the map.
TEST_F(EveryCommand, hasItsEffect) {
    // These five are the events that the skip rows of Passes use; an event added there needs its
    // start values here too.
    for (const auto& event : {EventID::BATTLEPASS_SEASONPASS, EventID::BATTLEPASS_HEADSHOT_MASTER,
                              EventID::SURVIVAL_CUP, EventID::ULTIMATE_STREAK, EventID::BULLET_RUSH}) {
        Season(event).endTimeInTick = kLater;
        // Any value but 0 would do: the waiting rows then show that the command itself wrote the
        // 0.
        Season(event).nextStartInTick = 5;
    }
    // Has to come before the Player table, whose card rows read and change cards.
    CardSystemController::Unlock();
    List<std::string> tried;
    // The order is part of the test, as the session is shared: Tools, for one, changes the
    // language and the ad settings before Progress runs.
    for (const auto& family : {Player, Passes, Events, Tools, Progress}) {
        // The table is built here, once the tables before it have run, and lives until its loop
        // ends.
        for (const Line& line : family()) {
            // Names the line in any failure below; a failed lambda would not tell by itself which
            // row it belongs to.
            SCOPED_TRACE(line.line);
            tried.add(split(line.line, ' ').first());
            EXPECT_EQ(Run(line.line), line.reply);
            // An empty std::function converts to false; calling it would throw bad_function_call.
            if (line.hasWorked) {
                EXPECT_TRUE(line.hasWorked());
            }
        }
    }

    // Those whose replies can't be foreseen, or that come later.
    const std::string file = device().saveFolder() + "/ConfigParam.txt";
    writeFile(file, "one");
    for (const std::string& line :
         {"-variant " + file, std::string("-tlw_memory"), std::string("-freemem"), std::string("-time 50"),
          std::string("-boxguarantee"), std::string("-nextlang"), std::string("-autoplay off"),
          std::string("-gen_userid")}) {
        tried.add(split(line, ' ').first());
        // Replies are dropped. Two of the lines are checked by their effect below; the others only
        // have to run without throwing.
        Run(line);
    }
    // The key is made of a fixed prefix and the file's name in lower case, ConfigParam.txt
    // becoming configparam.txt, and the value is the file's content.
    EXPECT_EQ(PlayerPrefs::GetString("config variant: configparam.txt"), "one");
    // The time is kept as the text typed, not as a number.
    EXPECT_EQ(RealTimeController::Instance()->GetCheatTime(), "50");
    // The result of these three arrives in the label after some frames, so Run's own reply isn't
    // looked at.
    for (const char* line :
         {"-rpass_set_start 2026/01/04 10:00:00", "-rpass_set_interval 1", "-rpass_set_duration 3"}) {
        tried.add(split(line, ' ').first());
        // Clears the label first: all three end in the same text, so one left over would pass for
        // the next line's answer.
        FastPlay::ShowReply("");
        Run(line);
        // Thirty frames, half a second at 60 a second, are the time allowed for the answer.
        session.frames(30);
        EXPECT_EQ(FastPlay::instance()->commandRespStatus->text(), "---> Set config successfully") << line;
    }
    // These take no argument, so the line is the command word itself. The check asks for some text
    // in the emptied label, not for a given one.
    for (const char* line : {"-rpass_log_config", "-eshorttime_log_config"}) {
        tried.add(line);
        FastPlay::ShowReply("");
        Run(line);
        session.frames(30);
        EXPECT_NE(FastPlay::instance()->commandRespStatus->text(), "") << line;
    }
    // These open something over the map, or leave it.
    for (const char* line :
         {"-getbox 1", "-fundpopup", "-flashsale", "-complete_tutorial", "-ar", "-restart"}) {
        tried.add(split(line, ' ').first());
        Run(line);
    }
    // -ar is followed by -restart, so the mission type has to outlast that line too.
    EXPECT_EQ(QSystem::instance()->missiontype(), MissionType::AR);
    // By reference, because the second check compares addresses; a copy would never match.
    for (const ConsoleCommand& command : ConsoleCommand::all()) {
        // Fails for a command that no line above has tried, so a new command needs a row in one of
        // the tables or a line in the later loops.
        EXPECT_TRUE(tried.contains(std::string(command.word))) << command.word;
        // When two entries share a word, find gives the same address for both, and at least one of
        // them differs from it.
        EXPECT_EQ(ConsoleCommand::find(command.word), &command) << command.word << " has two meanings";
    }
}

}  // namespace
}  // namespace QProject
