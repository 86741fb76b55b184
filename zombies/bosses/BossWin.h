#pragma once

#include "core/Game.h"

namespace QProject {

class PlayerController;

/// Wins the battle so many seconds after a boss's death, unless it has ended otherwise by then. The battle
/// does the waiting, so the boss may be gone; while its menu is open, the win waits for that too.
void WinBattleAfter(float delay);

/// In a raid with team-mates that is not won yet, that player has killed the boss.
void CreditRaidKill(const Handle<PlayerController>& killer);

}  // namespace QProject
