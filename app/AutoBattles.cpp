/*
 * Drives a bot through a row of missions as a state machine that is stepped once a frame: wait for
 * the map, load the battle, fight, and go back to the map. begin() prepares and starts a battle,
 * beginFight() notes the counters once it runs, and finish() prints the result and decides whether
 * the same battle or the next one follows. goTo() restarts the clocks at each change of stage, and
 * the time limits are measured from there. The run is over only when the last battle is done and
 * the stage is the map again.
 */
#include "app/AutoBattles.h"

#include <algorithm>
#include <cstdio>

#include "app/WhoIsLeft.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/items/BattleItemManager.h"
#include "battle/room/RoomMission.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "flow/battle/BattleReport.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tools/FastPlay.h"

using namespace QProject;

namespace {

// Simulated seconds after which something is stuck.
constexpr double kLongestLoading = 120;
constexpr double kLongestBattle = 900;
// How long the game may still report the map after a battle was asked for, before that counts as a
// failed load.
constexpr double kTimeToLeaveMap = 1;

constexpr int kPatience = 8;  ///< losses in a row; who has more of them gives the game up

// Rounds down and never exceeds 100: 2 of 3 gives 66. An empty whole gives 0 instead of a division
// by zero.
int percent(int part, int whole) {
    return whole > 0 ? std::min(part * 100 / whole, 100) : 0;
}

}  // namespace

void AutoBattles::prepareBot() {
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = true;
    bot->profile = AutoPlayProfiles::Of("Practised");
    engine::log::theLog().setLowestLevel(engine::Log::Level::Warning);  // or the outcomes drown in the log
}

// Takes the time on two clocks: the simulated one serves the time limits and the length of the
// fight, the real one only the speed that finish() prints.
void AutoBattles::goTo(Stage stage) {
    stage_ = stage;
    stageStart_ = engine::clock().realTime();
    realStart_ = std::chrono::steady_clock::now();
}

void AutoBattles::step() {
    const Handle<QSystem> system = QSystem::instance();
    if (!system || isOver()) return;
    const Handle<Gameplay> battle = Gameplay::instance();
    const double passed = engine::clock().realTime() - stageStart_;
    const bool isStuck = passed > (stage_ == Stage::Fight ? kLongestBattle : kLongestLoading);
    // Done before the stages are looked at, since a loading that waits for a touch would otherwise
    // run into the time limit.
    touchToPlay();
    worstLoss_.step();
    switch (stage_) {
        case Stage::ToTheMap:
            // The state alone isn't enough: a loading may still be under way, and the next battle
            // starts only after it.
            if (system->gameCurState() == GameState::GAME_STATE_MAP &&
                !LoadingManager::instance()->CurrentLoading()) {
                return begin();
            }
            if (!isStuck) return;
            std::printf("The map is never reached.\n");
            failed_ = true;
            // Skips whatever battles remain. The stage is already the map, so isOver() holds from
            // here on.
            next_ = last_ + 1;
            return;
        case Stage::ToTheBattle:
            if (system->state.isGameStarted) return beginFight();
            // Being back on the map, or still there, is a reason to give up early, without waiting
            // for the long limit. Any other state is given the full 120 seconds.
            if (!isStuck && system->gameCurState() != GameState::GAME_STATE_MAP) return;
            // The short delay covers the frames in which the map hasn't been left yet. A stuck
            // loading has long passed it, so both cases end here.
            if (passed > kTimeToLeaveMap) failed_ = true, finish("can't be loaded");
            return;
        case Stage::Fight:
            // The offer is declined at once, so that a death leads to an outcome and not to a
            // popup that waits for an answer.
            if (const auto offer = engine::world().first<Popup_ReviveView>()) offer->OnClick_GiveUp();
            if (battle && battle->HasOutcome()) return finish(battle->showwingame ? "won" : "lost");
            // Whoever is still alive is printed before the result, while the battle is still there
            // to be asked.
            if (isStuck) failed_ = true, std::fputs(whoIsLeft().c_str(), stdout), finish("hangs");
            return;
    }
}

/// Both loadings wait for the player at their end.
void AutoBattles::touchToPlay() const {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    if (!loading || loading->isReady() || !loading->touchToPlay || !loading->touchToPlay->isActive()) return;
    loading->OnTouchToPlay();
    loading->IsReadyPlay2();
}

/// Who comes to the first battle has what those before it bring: abilities and supplies.
void AutoBattles::winEarlierOnes() const {
    if (first_ == 1) return;
    User().BattleCompletedVal().Init({1, first_ - 1});
    User().HighestMissionWonId() = first_ - 1;
}

void AutoBattles::begin() {
    SystemState& state = QSystem::instance()->state;
    // Holds again for each new try at the first battle, which then sets the same progress once
    // more.
    if (next_ == first_) winEarlierOnes();
    state.curBattleIDSelect = FastPlay::misID() = next_;
    // Cleared before the loading starts, because the next stage takes this flag as the sign that
    // the battle runs. One left over from the last battle would start the fight too early.
    state.isGameStarted = false;
    if (const auto battle = QSystem::instance()->GetConfigByID(next_, MissionType::Normal)) {
        constexpr double kPercent = 0.01;
        // A share of 80 turns an asked power of 500 into 400; 0 means the full power.
        const double share = powerShare > 0 ? powerShare * kPercent : 1;
        GunSystem::Instance()->ForcePowerNear(battle->PowerAsked() * share);
    }
    happenings_.beginBattle(next_);
    if (usesArsenal) {
        // Turns count from 0 and follow the battle's number, so a battle that is fought again gets
        // the same equipment.
        arsenal_.equip(next_ - 1);
        BattleItemManager::ApplyBoostForBattle();
    }
    if (isInRoom) {
        RoomMission::Begin();
    } else {
        QSystem::instance()->SetMissiontype(MissionType::Normal);
        QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    }
    goTo(Stage::ToTheBattle);
}

// The game's counters run on from battle to battle, so their values are noted here and subtracted
// in finish(). Restarting the clock keeps the loading out of the battle's length.
void AutoBattles::beginFight() {
    shotsBefore_ = ControlResult::shotBulletCount();
    hitsBefore_ = ControlResult::hitBulletCount();
    headsBefore_ = ControlResult::headshotCount();
    killsBefore_ = ControlResult::rovivuKilled();
    happenings_.beginFight();
    goTo(Stage::Fight);
}

// Must run before the stage changes, since the stage tells a fight with figures to print from a
// loading that failed.
void AutoBattles::finish(const char* outcome) {
    const std::chrono::duration<double> real = std::chrono::steady_clock::now() - realStart_;
    const double simulated = engine::clock().realTime() - stageStart_;
    if (stage_ == Stage::Fight) {
        happenings_.endFight(QSystem::instance()->state.isWin, worstLoss_.percent() > 0);
        const BattleReport report = BattleReport::Gather();
        const int shots = ControlResult::shotBulletCount() - shotsBefore_;
        const int hits = ControlResult::hitBulletCount() - hitsBefore_;
        const int heads = ControlResult::headshotCount() - headsBefore_;
        std::printf(
            "battle %d: %s after %.1f s with %d%% health, at worst %d%% lost in %d s, %d shots, %d hits "
            "(%d%%), "
            "%d on heads (%d%%), %d kills, %.0f simulated seconds a second\n",
            next_, outcome, simulated, percent(int(report.health), int(report.fullHealth)),
            worstLoss_.percent(), WorstLoss::kSeconds, shots, hits, percent(hits, shots), heads,
            percent(heads, hits), ControlResult::rovivuKilled() - killsBefore_,
            simulated / std::max(real.count(), 1e-6));
        if (!QSystem::instance()->state.isWin) {
            std::printf("    the enemy kept %d%% of his health; hits by kind of zombie: %s\n",
                        percent(int(report.rovivuHealthLeft), int(report.rovivuHealth)),
                        report.attackers.c_str());
        }
    } else {
        std::printf("battle %d: %s\n", next_, outcome);
    }
    // Only a lost fight under a reduced power is repeated; a battle that couldn't be loaded is
    // not.
    const bool fightsAgain = powerShare > 0 && stage_ == Stage::Fight && !QSystem::instance()->state.isWin;
    // Losses are counted only when the battle would be repeated. Eight are put up with, and the
    // ninth in a row ends the tries.
    if (fightsAgain && ++losses_ > kPatience) {
        failed_ = true;
        std::printf("battle %d was lost too often\n", next_);
    }
    std::fflush(stdout);
    // A repeat leaves the number as it is, so begin() starts the same battle again. Once the run
    // has failed, at whatever point, later losses aren't repeated either.
    if (!fightsAgain || failed_) {
        // Asked only after the last battle, before the number moves on, and not in runs with a
        // reduced power.
        if (next_ == last_ && powerShare == 0 && !happenings_.tell()) failed_ = true;
        losses_ = 0;
        ++next_;
    }
    goTo(Stage::ToTheMap);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
}
