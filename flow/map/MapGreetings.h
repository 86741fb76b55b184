#pragma once

namespace QProject {

/// Popups that come by themselves when the player comes to the map, from the start or from a battle. One on
/// each visit is enough: what else is due comes another time.
class MapGreetings {
public:
    static void BeginVisit();
    static bool HasRoom();           ///< for one more
    static bool Take();              ///< false: it has to wait
    static bool TakeOutsideEvent();  ///< for what has no place in the short-time event's city
};

}  // namespace QProject
