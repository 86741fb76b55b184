#include "zombies/bosses/BossWin.h"

#include "battle/Gameplay.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"

namespace QProject {

namespace {

Routine WinWhenFought(float delay) {
    co_await seconds(delay);
    const Handle<QSystem> system = QSystem::instance();
    while (system->gameCurState() == GameState::GAME_STATE_IGM) co_await nextFrame();
    if (system->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE) Gameplay::instance()->Win();
}

}  // namespace

void WinBattleAfter(float delay) {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->start(WinWhenFought(delay));
}

}  // namespace QProject
