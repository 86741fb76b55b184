#pragma once

namespace QProject {

/// Wins the battle so many seconds after a boss's death, unless it has ended otherwise by then. The battle
/// does the waiting, so the boss may be gone; while its menu is open, the win waits for that too.
void WinBattleAfter(float delay);

}  // namespace QProject
