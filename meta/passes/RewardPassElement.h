#pragma once

#include <string_view>

namespace QProject {

/// The cell of a pass's reward.
class RewardPassElement {
public:
    /// Picture of a boost or consumable by the kind of the reward; empty for other kinds.
    static std::string_view GetItemSpriteName(std::string_view item);
};

}  // namespace QProject
