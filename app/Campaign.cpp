/*
 * Watches a bot play the campaign by itself and reports its progress. Each step compares the
 * player's belongings with those of the step before: a changed number of battles is told as a
 * battle, any other change as a purchase. After each change lookForEnd() checks whether all
 * missions in the range are won or one was passed over. Won missions are collected as rows, which
 * finish() prints as a table, also when the run has failed.
 */
#include "app/Campaign.h"

#include <algorithm>
#include <cstdio>

#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "flow/battle/BattleReport.h"
#include "flow/battle/ControlResult.h"
#include "tools/FastPlay.h"

using namespace QProject;

namespace {

constexpr double kLongestSilence = 1200;  ///< simulated seconds without a battle's end or a purchase
constexpr int kMostLosses = 10;           ///< of one mission; more, and the player can't get any further

// Flushes after each line, so that the progress can be followed during a long run and isn't lost
// if it is cut short.
template <class... Args>
void say(std::string_view pattern, const Args&... values) {
    std::printf("%s\n", engine::format(pattern, values...).c_str());
    std::fflush(stdout);
}

// The share is held between 0 and 1 and the result rounded down: 50 of 120 gives 41, and an empty
// whole gives 0.
int percent(double part, double whole) {
    constexpr int kWhole = 100;
    return whole > 0 ? int(std::clamp(part / whole, 0.0, 1.0) * kWhole) : 0;
}

// A mission without an entry asks for 0.
double powerAskedBy(int mission) {
    const auto battle = ConfigManager::instance().configBattle()->GetConfigByID(mission, MissionType::Normal);
    return battle ? battle->PowerAsked() : 0;
}

}  // namespace

Campaign::Campaign(int first, int last) : first_(first), last_(last) {
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = bot->isAutoProcessMission = true;
    engine::log::theLog().setLowestLevel(engine::Log::Level::Error);  // or the news drown in the log
}

// A snapshot of the values whose change counts as news. Whatever isn't in it goes unnoticed by
// step().
Campaign::Belongings Campaign::now() {
    UserData& user = QSystem::instance()->userData;
    return {user.GameMoney(), user.Inventory().size(), user.GunLevel(), user.RankLevel(), user.playBatleTime};
}

void Campaign::step() {
    const engine::Handle<QSystem> system = QSystem::instance();
    if (isOver_) return;
    worstLoss_.step();
    const double time = engine::clock().realTime();
    // Checked before the data is known to be loaded, so that a game that never gets that far ends
    // as well. The system may be missing here, hence the fallback states.
    if (time - lastNews_ > kLongestSilence) {
        return fail(engine::format("Nothing has happened for {0} seconds in {1}, {2}.", int(kLongestSilence),
                                   system ? system->gameCurState() : GameState::GAME_STATE_NONE,
                                   system ? system->subMapState() : SubMapState::MAP_STATE_NONE));
    }
    if (!system || !system->state.isDataLoadOK) return;
    const Belongings after = now();
    // The first snapshot is only the starting point, so the opening balance doesn't count as
    // earned.
    if (!hasBegun_) {
        hasBegun_ = true;
        before_ = after;
        say("The player begins with {0} cash, {1} guns of level {2}.", after.cash, after.guns,
            after.gunLevel);
    }
    if (after == before_) return;
    lastNews_ = time;
    // Only the net change of a step is seen: from 1000 to 700 adds 300 to what was spent. It is
    // added up before the battle is told, so a mission's row already includes its own pay.
    const std::int64_t change = after.cash - before_.cash;
    (change > 0 ? earned_ : spent_) += std::abs(change);
    // A battle pays in the frame in which it is decided.
    after.battles != before_.battles ? tellBattle(change) : tellPurchase(after);
    // Replaced only after the telling, since tellPurchase() still compares with the old values.
    before_ = after;
    if (!isOver_) lookForEnd();
}

/// The map offers several missions at a time, and the bot takes the one that asks for the least power. A hard
/// one may wait for long, and what is left of them when it has come to the last is fought in their order.
void Campaign::lookForEnd() {
    const auto& won = QSystem::instance()->userData.BattleCompletedVal();
    // Finds the first mission of the range that isn't won yet; past the last one, the campaign is
    // complete.
    int open = first_;
    while (open <= last_ && won.Contains(open)) ++open;
    if (open > last_) return finish();
    const int newest = rows_.empty() ? 0 : rows_.last().mission;
    // Winning a later mission is fine while the open one asks for at least as much. If 7 was won
    // asking 900 while 5 is still open asking 700, the bot missed the easier one. The check ends
    // once a mission has been chosen for the bot below, as the order is then no longer its own.
    if (newest > open && powerAskedBy(newest) > powerAskedBy(open) && FastPlay::misID() == 0)
        return fail(engine::format("Mission {0} was passed over.", open));
    // Names the lowest open mission for the bot, and moves on to the next one after each win.
    if (won.Max() >= last_) FastPlay::misID() = open;
}

void Campaign::tellBattle(std::int64_t pay) {
    const BattleReport battle = BattleReport::Gather();
    const bool isWon = QSystem::instance()->state.isWin;
    // Battles of other modes are told in one line and neither add a row nor touch the count of
    // losses.
    if (const MissionType mode = QSystem::instance()->missiontype(); mode != MissionType::Normal)
        return say("    a battle of {0}: {1}; pays {2}, balance {3}", mode, isWon ? "won" : "lost", pay,
                   now().cash);
    const double asked = powerAskedBy(battle.battle);
    const int healthLeft = percent(battle.health, battle.fullHealth);
    say("mission {0}: {1} after {2} s with {3}% health, at worst {4}% lost in {5} s, power {6} of {7}, "
        "{8} kills, {9} hits ({10}%), {11}% of them on heads; pays {12}, balance {13}",
        battle.battle, isWon ? "won" : "lost", int(battle.duration), healthLeft, worstLoss_.percent(),
        WorstLoss::kSeconds, int(battle.power), int(asked), battle.kills, ControlResult::hitBulletCount(),
        battle.accuracy, battle.headshotRate, pay, now().cash);
    if (!isWon) {
        say("    the enemy kept {0}% of his health; hits by kind of zombie: {1}",
            percent(battle.rovivuHealthLeft, battle.rovivuHealth), battle.attackers);
        // The tenth loss without a win in between ends the run. step() then sees that it is over
        // and doesn't look for the end again.
        if (++losses_ >= kMostLosses) fail(engine::format("{0} losses in a row.", losses_));
        return;
    }
    // Only wins get a row. It takes the losses that came before this win, so the count is reset
    // afterwards.
    rows_.add({battle.battle, asked, battle.power, int(battle.duration), healthLeft, worstLoss_.percent(),
               losses_, earned_});
    losses_ = 0;
}

// Tells one thing for each change, the first that applies: a new gun, then gun level, then rank.
// What remains is told as plain cash, where a price below zero means money came in: from 1500 to
// 1800 is -300, told as 300 received.
void Campaign::tellPurchase(const Belongings& after) {
    const std::int64_t price = before_.cash - after.cash;
    if (after.guns > before_.guns) {
        say("    a new gun for {0}, balance {1}", price, after.cash);
    } else if (after.gunLevel != before_.gunLevel) {
        say("    guns to level {0} for {1}, balance {2}", after.gunLevel, price, after.cash);
    } else if (after.rank != before_.rank) {
        say("    rank {0} for {1}, balance {2}", after.rank, price, after.cash);
    } else {
        say("    {0} cash {1}, balance {2}", std::abs(price), price > 0 ? "spent" : "received", after.cash);
    }
}

// Ends the run through finish() as well, so that a failed campaign still prints its sums and
// table.
void Campaign::fail(const std::string& why) {
    say("{0}", why);
    hasFailed_ = true;
    finish();
}

void Campaign::finish() {
    isOver_ = true;
    // The extra line break leaves an empty line before the table, which is written in Markdown.
    say("Earned {0} cash, spent {1}.\n", earned_, spent_);
    say("| mission | power asked | power | seconds | health left | at worst lost in {0} s | losses before | "
        "earned so far |",
        WorstLoss::kSeconds);
    say("|---:|---:|---:|---:|---:|---:|---:|---:|");
    for (const Row& row : rows_) {
        say("| {0} | {1} | {2} | {3} | {4}% | {5}% | {6} | {7} |", row.mission, int(row.asked),
            int(row.power), row.seconds, row.healthLeft, row.worstLoss, row.losses, row.earned);
    }
}
