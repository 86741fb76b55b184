/*
 * Works out the points a battle brings in four events and books them for the player. OfBattle
 * decides which events count and asks the matching calculator for each; Add then books the totals,
 * some to a pass and some to a competition board. The calculators share one table lookup, and
 * kills and head shots come from the counters of the battle just fought, so scores have to be
 * taken before those are cleared.
 */
#include "flow/battle/EventScores.h"

#include <utility>

#include "battle/Gameplay.h"
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "config/passes/ConfigSeasonPassScore.h"
#include "core/system/QSystem.h"
#include "engine/base/Numbers.h"
#include "flow/battle/ControlResult.h"
#include "meta/passes/BoostX2UIController.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

namespace {

/// Rows of the score tables; others go by the difficulty.
constexpr int kBossBattle = -1;
// The boss's own points in bullet rush; the row above gives the points of each other zombie in
// that battle.
constexpr int kBoss = -2;

float RateOf(BoostType boost) {
    return ConfigManager::instance().configBulletRushBoostBonus()->GetBonusRate(boost);
}

// The fallback serves both a missing table and a missing row, so callers needn't check either.
int RowOf(const Shared<ConfigSeasonPassScore>& table, int id, int fallback) {
    const auto row = table ? table->GetConfig(id) : nullptr;
    return row ? row->score : fallback;
}

// A boss battle takes its own row whatever its difficulty is.
int RowOf(const Shared<ConfigSeasonPassScore>& table, const BattleConfig& battle, int fallback) {
    return RowOf(table, battle.bossID != 0 ? kBossBattle : battle.difficultInfo, fallback);
}

/// With the boost for more points, while it runs.
EventScore WithBoost(EventID event, int score) {
    // The rate stays in the result even when the score is zero; only the bonus is then left out.
    const float rate = BattleItemManager::IsBoostFree(BoostType::X2Point) ? RateOf(BoostType::X2Point) : 0;
    const int bonus = rate > 0 && score > 0 ? BoostX2UIController::GetBoostBonus(score, rate) : 0;
    return {event, score, bonus, rate};
}

/// The player won a mission.
void CountOnBoard(BoardData& competition, int score) {
    // Runs once per event and battle, so the mission count grows by one however high the score is.
    constexpr int kPlayer = 0;
    competition.BoardDataChange(kPlayer, "score", score, false);
    competition.BoardDataChange(kPlayer, "mission", 1, false);
}

}  // namespace

EventScore EventScore::CalculateSeasonPassScore(const BattleConfig& battle) {
    constexpr int kUsual = 100;
    const auto table = ConfigManager::instance().configSeasonPassScore();
    return WithBoost(EventID::BATTLEPASS_SEASONPASS, RowOf(table, battle, kUsual));
}

EventScore EventScore::CalculateHeadShotMasterScore(const BattleConfig& battle) {
    // Without a battle field there are no head shots to count, and the score is zero. With a row
    // of 3 and 5 such kills it is 15 before the boost.
    const Handle<Gameplay> field = Gameplay::instance();
    const auto table = ConfigManager::instance().configHeadShotMasterScore();
    return WithBoost(EventID::BATTLEPASS_HEADSHOT_MASTER,
                     RowOf(table, battle, 1) * (field ? field->deadByHeadShot : 0));
}

EventScore EventScore::CalculateSurvivalCupScore(const BattleConfig& battle) {
    return WithBoost(EventID::SURVIVAL_CUP,
                     RowOf(ConfigManager::instance().configSurvivalCupScore(), battle, 1));
}

/// Each zombie counts, the boss by a row of its own, and the bullets' boosts add to it.
EventScore EventScore::CalculateBulletRushScore(const BattleConfig& battle) {
    constexpr int kUsualBoss = 480;
    const auto table = ConfigManager::instance().configBulletRushScore();
    const int kills = ControlResult::rovivuKilled();
    EventScore result{EventID::BULLET_RUSH};
    // A boss battle without kills would otherwise count minus one ordinary zombie.
    if (kills < 1) return result;
    const int each = RowOf(table, battle, 0);
    // The boss is one of the kills. With 21 kills, 2 points each and no row for the boss, this
    // gives 20 * 2 + 480 = 520.
    result.score = battle.bossID != 0 ? (kills - 1) * each + RowOf(table, kBoss, kUsualBoss) : kills * each;
    result.rate = ConfigManager::instance().configBulletRushBoostBonus()->GetActiveBoostBonusRate();
    // Rates add up before they are applied, so 0.5 and 0.5 double the score. Halves round to the
    // even number: 5 points at 0.5 bring a bonus of 2.
    if (BattleItemManager::IsBoostFree(BoostType::X2Point)) result.rate += RateOf(BoostType::X2Point);
    result.bonus = toInt(roundEven(float(result.score) * result.rate));
    return result;
}

List<EventScore> EventScore::OfBattle(const BattleConfig& battle) {
    using Calculate = EventScore (*)(const BattleConfig&);
    static constexpr std::pair<EventID, Calculate> kEvents[] = {
        {EventID::BATTLEPASS_SEASONPASS, CalculateSeasonPassScore},
        {EventID::BATTLEPASS_HEADSHOT_MASTER, CalculateHeadShotMasterScore},
        {EventID::BULLET_RUSH, CalculateBulletRushScore},
        {EventID::SURVIVAL_CUP, CalculateSurvivalCupScore}};
    const QSystem& system = *QSystem::instance();
    const bool counts = system.missiontype() == MissionType::Normal && system.isNetworkAvailable();
    List<EventScore> scores;
    for (const auto& [event, calculate] : kEvents) {
        const bool isRunning = counts && PassSystem::RemainTime(event) > 0;
        // An event that doesn't count still gets an entry with zeros, so the list keeps the length
        // and order of the table above.
        scores.add(isRunning ? calculate(battle) : EventScore{event});
    }
    return scores;
}

void EventScore::Add(const List<EventScore>& scores) {
    for (const EventScore& score : scores) {
        // An event without points is passed over, so its board doesn't count the mission either.
        if (score.Total() <= 0) continue;
        if (score.event == EventID::BATTLEPASS_SEASONPASS)
            PassSystem::SeasonPassData().IncreaseScore(score.Total());
        if (score.event == EventID::BATTLEPASS_HEADSHOT_MASTER)
            PassSystem::HeadShotMasterData().IncreaseScore(score.Total());
        if (score.event == EventID::BULLET_RUSH) CountOnBoard(PassSystem::bulletRushData(), score.Total());
        if (score.event == EventID::SURVIVAL_CUP) CountOnBoard(PassSystem::survivalCupData(), score.Total());
    }
}

}  // namespace QProject
