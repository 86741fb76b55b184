#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"

namespace QProject {

struct BattleConfig;
struct BoxItemData;

/// How far the player came in a lost battle.
struct LostBattle {
    double beaten = 0;  ///< share of the zombies, or of the boss's health; 0 to 1
    bool hasBoss = false;
    bool hadRovivus = true;  ///< there was somebody to fight
    float seconds = 0;
    bool hasFallen = false;   ///< the player, who may also lose on his feet
    std::string reason = {};  ///< and then reads this
};

/// What a battle has earned.
struct BattleReward {
    int cash = 0;         ///< without the next
    int cashByBoost = 0;  ///< that the boost for more cash adds
    int gold = 0;
    Shared<BoxItemData> box;  ///< none without one
    std::string skin;         ///< of a tower's floor: a gun, or a skin as in AK47_3

    /// Cash and gold of a lost battle, before the share that the player keeps of it.
    static int ConsolationCash(int cash, const LostBattle& lost);
    static int ConsolationGold(int gold, const LostBattle& lost) { return lost.hasBoss ? gold : 0; }
    static LostBattle LostNow();
    /// Of the last lost battle, for the player; empty when he fell.
    static std::string& reasonOfLoss() { return engine::sessionState<Reason>().text; }

    /// Gives the player everything that the battle that has just ended pays.
    static BattleReward Grant(const BattleConfig& battle, bool isWon);

private:
    struct Reason {
        std::string text;
    };
};

}  // namespace QProject
