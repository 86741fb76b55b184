#pragma once

#include <string>

namespace QProject {

/// One reward of a pass or an event.
struct RaidPassReward {
    std::string reward;  ///< its kind: "Gold", "Skin", "CryoCapsule", "X2_Cash_Time" ...
    int value = 0;
    std::string itemid;         ///< which skin or box, where the kind has several
    std::string orginalreward;  ///< the kind that it was before the player already had it
};

}  // namespace QProject
