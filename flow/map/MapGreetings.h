#pragma once

namespace QProject {

/// Popups that come by themselves when the player comes to the map, from the start or from a battle. Two on
/// one visit are enough: what else is due comes another time.
class MapGreetings {
public:
    static void BeginVisit();
    static bool HasRoom();  ///< for one more
    static bool Take();     ///< false: it has to wait
};

}  // namespace QProject
