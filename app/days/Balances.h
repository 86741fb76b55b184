#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace QProject {

/// Everything that the game counts for the player, by the names that `ChangeEvents::Counted` tells.
using Balances = std::map<std::string, std::int64_t>;
Balances BalancesNow();
/// And what it doesn't announce: cards, skins, guns and their level.
Balances BelongingsNow();

/// Adds up what the game announces, from run to run.
class Ledger {
public:
    void Open();  ///< a run has begun, and its player's data is loaded
    /// Names each balance that isn't what was announced: "gold: 40 instead of 30"; empty when all is right.
    std::string Mistakes() const;

private:
    bool isBegun = false;
    Balances expected;
};

}  // namespace QProject
