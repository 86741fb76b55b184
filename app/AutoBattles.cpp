#include "app/AutoBattles.h"

#include <algorithm>
#include <cstdio>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/animation/Animator.h"
#include "zombies/RovivuNormalNew.h"
#include "zombies/RovivuPoolManager.h"
#include "battle/scene/PlayerAutoPlay.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "flow/battle/ControlResult.h"
#include "tools/FastPlay.h"

using namespace QProject;

namespace {

// Simulated seconds after which something is stuck.
constexpr double kLongestLoading = 120;
constexpr double kLongestBattle = 900;
constexpr double kTimeToLeaveMap = 1;

int percent(int part, int whole) {
    return whole > 0 ? std::min(part * 100 / whole, 100) : 0;
}

}  // namespace

AutoBattles::AutoBattles(int first, int last) : next_(first), last_(last) {
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = true;
    bot->profile.AccuracyRatio = 90;
    engine::log::theLog().setLowestLevel(engine::Log::Level::Warning);  // or the outcomes drown in the log
}

void AutoBattles::goTo(Stage stage) {
    stage_ = stage;
    stageStart_ = engine::clock().realTime();
    realStart_ = std::chrono::steady_clock::now();
}

void AutoBattles::step() {
    const Handle<QSystem> system = QSystem::instance();
    if (!system || isOver()) return;
    const double passed = engine::clock().realTime() - stageStart_;
    const bool isStuck = passed > (stage_ == Stage::Fight ? kLongestBattle : kLongestLoading);
    touchToPlay();
    switch (stage_) {
        case Stage::ToTheMap:
            if (system->gameCurState() == GameState::GAME_STATE_MAP &&
                !LoadingManager::instance()->CurrentLoading()) {
                return begin();
            }
            if (!isStuck) return;
            std::printf("The map is never reached.\n");
            failed_ = true;
            next_ = last_ + 1;
            return;
        case Stage::ToTheBattle:
            if (system->state.isGameStarted) return beginFight();
            if (!isStuck && system->gameCurState() != GameState::GAME_STATE_MAP) return;
            if (passed > kTimeToLeaveMap) failed_ = true, finish("can't be loaded");
            return;
        case Stage::Fight: {
            static int n = 0;
            if (n++ % 300 == 0 && n < 9000) {
                const auto p = system->state.player;
                std::printf("t %.1f player %d", passed, bool(p));
                if (p) {
                    const auto at = p->object().position();
                    const auto f = p->object().forward();
                    std::printf(" (%.1f %.1f %.1f) f(%.2f %.2f %.2f) hp %.0f state %d gun %d bot %d", at.x, at.y, at.z, f.x, f.y, f.z, p->curHP(), int(p->currentPlayerState), bool(p->gun), bool(p->autoPlay));
                    if (p->gun) std::printf(" gunID %d cfg %d bullets %d clip %d status %d", p->gun->gunID, bool(p->gun->gunConfig), p->gun->curBullet(), p->gun->clipSize, int(p->gun->handStatus));
                }
                const auto b = Gameplay::instance();
                std::printf(" battle %d wave %d/%d active %d hud %d zombies:", bool(b), b ? b->currWaveBattle : -1, b ? b->numberWaveBattle : 0, b ? b->currRovivuActive : 0, bool(MainUIEvent::instance()));
                for (const auto& z : system->RovivuPool()->zombiesSpawned) {
                    if (!z) continue;
                    const auto at = z->object().position();
                    const auto* nn = dynamic_cast<RovivuNormalNew*>(z.get());
                    std::printf(" [%d hp %.0f st %d (%.1f %.1f %.1f) d %.1f %s ex %d]", z->rovivuID, z->curTotalHP(), int(z->livingState), at.x, at.y, at.z, z->curDistanceToTarget, nn && nn->animator ? nn->animator->stateName().c_str() : "?", z->isExposed());
                }
                std::printf("\n");
            }
            if (system->IsGameEnd()) return finish(system->state.isWin ? "won" : "lost");
            if (isStuck) failed_ = true, finish("hangs");
            return;
        }
    }
}

/// Both loadings wait for the player at their end.
void AutoBattles::touchToPlay() const {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    if (!loading || loading->isReady() || !loading->touchToPlay || !loading->touchToPlay->isActive()) return;
    loading->OnTouchToPlay();
    loading->IsReadyPlay2();
}

void AutoBattles::begin() {
    SystemState& state = QSystem::instance()->state;
    state.curBattleIDSelect = FastPlay::misID() = next_;
    state.isGameStarted = false;
    QSystem::instance()->SetMissiontype(MissionType::Normal);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    goTo(Stage::ToTheBattle);
}

void AutoBattles::beginFight() {
    shotsBefore_ = ControlResult::shotBulletCount();
    hitsBefore_ = ControlResult::hitBulletCount();
    headsBefore_ = ControlResult::headshotCount();
    killsBefore_ = ControlResult::rovivuKilled();
    goTo(Stage::Fight);
}

void AutoBattles::finish(const char* outcome) {
    const std::chrono::duration<double> real = std::chrono::steady_clock::now() - realStart_;
    const double simulated = engine::clock().realTime() - stageStart_;
    if (stage_ == Stage::Fight) {
        const int shots = ControlResult::shotBulletCount() - shotsBefore_;
        const int hits = ControlResult::hitBulletCount() - hitsBefore_;
        const int heads = ControlResult::headshotCount() - headsBefore_;
        std::printf(
            "battle %d: %s after %.1f s, %d shots, %d hits (%d%%), %d on heads (%d%%), %d kills, "
            "%.0f simulated seconds a second\n",
            next_, outcome, simulated, shots, hits, percent(hits, shots), heads, percent(heads, hits),
            ControlResult::rovivuKilled() - killsBefore_, simulated / std::max(real.count(), 1e-6));
    } else {
        std::printf("battle %d: %s\n", next_, outcome);
    }
    std::fflush(stdout);
    ++next_;
    goTo(Stage::ToTheMap);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
}
