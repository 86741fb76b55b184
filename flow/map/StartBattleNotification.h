#pragma once

namespace QProject {

/// The player is ready: the game leaves the map for the battle.
class StartBattleNotification {
public:
    static void ShowMe();
};

}  // namespace QProject
