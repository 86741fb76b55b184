/*
 * Measures the heaviest loss of health within a sliding window, as a share of full health. Each
 * step compares the health with that of the step before, adds up the recent losses and keeps the
 * highest sum.
 */
#include "app/WorstLoss.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/time/Clock.h"

using namespace QProject;

void WorstLoss::step() {
    const engine::Handle<QSystem> system = QSystem::instance();
    const engine::Handle<PlayerController> player = system ? system->state.player : nullptr;
    const bool wasInBattle = isInBattle_;
    const engine::Handle<Gameplay> battle = Gameplay::instance();
    isInBattle_ = player && player->maxHP() > 0 && battle && system->state.isGameStarted;
    if (!isInBattle_) return;
    const double health = player->CurrentHpRate(), now = engine::clock().realTime();
    // Reset when a battle begins and not when it ends, so percent() still tells the last battle's
    // result afterwards.
    if (!wasInBattle) {
        recent_.clear();
        worst_ = 0;
    } else if (health < health_ && battle->CountPlayerBehit > hits_) {  // some rules take health, too
        // Losses of 0.2 at second 10 and 0.3 at second 17 make 0.5. By second 18.5 the first is
        // too old and 0.3 remains.
        recent_.push_back({now, health_ - health});
    }
    health_ = health;
    hits_ = battle->CountPlayerBehit;
    while (!recent_.empty() && recent_.front().time < now - kSeconds) recent_.pop_front();
    double sum = 0;
    for (const Loss& loss : recent_) sum += loss.share;
    worst_ = std::max(worst_, sum);
}
