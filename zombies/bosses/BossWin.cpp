/*
 * Ends a battle in victory some time after a boss dies, and marks the raid player who killed it.
 */
#include "zombies/bosses/BossWin.h"

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"

namespace QProject {

namespace {

Routine WinWhenFought(float delay) {
    co_await seconds(delay);
    const Handle<QSystem> system = QSystem::instance();
    while (system->gameCurState() == GameState::GAME_STATE_IGM) co_await nextFrame();
    // Looked at after the wait, because the battle may have changed its state or been decided
    // meanwhile.
    if (system->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE || Gameplay::instance()->HasOutcome())
        co_return;
    system->SetIsWin(true);  // its blast does that only in the last wave
    Gameplay::instance()->Win();
}

}  // namespace

void CreditRaidKill(const Handle<PlayerController>& killer) {
    const QSystem& system = *QSystem::instance();
    // Outside MissionType::RaidBoss, after the win or without a killer, nobody is credited.
    if (system.missiontype() != MissionType::RaidBoss || system.state.isWin || !killer) return;
    if (const Shared<RaidbossPlayerInfo> record = RaidbossPlayerInfo::Of(killer->playerId))
        record->killBoss = true;
}

void WinBattleAfter(float delay) {
    // Without a battle the call does nothing.
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->start(WinWhenFought(delay));
}

}  // namespace QProject
