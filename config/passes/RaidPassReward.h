#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"

namespace QProject {

/// One reward of a pass or an event.
struct RaidPassReward {
    std::string reward;  ///< its kind: "Gold", "Skin", "CryoCapsule", "X2_Cash_Time" ...
    int value = 0;
    std::string itemid;         ///< which skin or box, where the kind has several
    std::string orginalreward;  ///< the kind that it was before the player already had it
};

/// Amounts of the same kind and item add up; of several items of a kind only the last one stays.
engine::OrderedMap<std::string, RaidPassReward> SumByKind(const engine::List<RaidPassReward>& rewards);

// Columns for up to thirteen rewards. A row with several such sets numbers them.
#define EACH_REWARD_SLOT(SLOT) \
    SLOT(1)                    \
    SLOT(2) SLOT(3) SLOT(4) SLOT(5) SLOT(6) SLOT(7) SLOT(8) SLOT(9) SLOT(10) SLOT(11) SLOT(12) SLOT(13)

template <int Set = 0>
struct RewardSlots {
#define SLOT(N)            \
    std::string reward##N; \
    int value##N = 0;      \
    std::string itemid##N;
    EACH_REWARD_SLOT(SLOT)
#undef SLOT

    /// Those that are filled, in their order.
    engine::List<RaidPassReward> Filled() const {
        engine::List<RaidPassReward> rewards;
#define SLOT(N) \
    if (!reward##N.empty()) rewards.add({reward##N, value##N, itemid##N, {}});
        EACH_REWARD_SLOT(SLOT)
#undef SLOT
        return rewards;
    }
};

}  // namespace QProject
