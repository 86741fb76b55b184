#pragma once

namespace QProject {

/// A card that the player has.
struct CardInfo {
    bool NewOpen = false;    ///< not shown yet
    bool NewSelect = false;  ///< not looked at yet
    int Level = 0;
    int Quantity = 0;  ///< spare copies, for upgrades
};

}  // namespace QProject
