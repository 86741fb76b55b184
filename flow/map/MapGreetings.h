#pragma once

namespace QProject {

/// Popups that come by themselves when the player comes to the map, from the start or from a battle. One on
/// each visit is enough: what else is due comes another time. Prizes come in any case, and take its place:
/// the daily bonus, and what seasons have won.
class MapGreetings {
public:
    static void BeginVisit();
    static bool HasRoom();  ///< for one more
    static bool Take();     ///< false: it has to wait
    static void TakeForPrize();
    /// For what a player is told once in his life. Who comes once a day always has a prize waiting.
    static bool TakeBesidePrizes();
    static bool TakeOutsideEvent();  ///< for what has no place in the short-time event's city
};

}  // namespace QProject
