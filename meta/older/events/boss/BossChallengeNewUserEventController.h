#pragma once

#include <algorithm>
#include <array>

#include "core/Game.h"

namespace QProject {

/// By how much the boss challenge multiplies the rewards of new players.
struct BossChallengeNewUserEventController {
    struct CoefficientReward {
        int tier;  ///< the last one that it is for
        int value;
    };
    static constexpr std::array<CoefficientReward, 3> _coefficientConfigs = {{{6, 6}, {11, 4}, {16, 3}}};
    static constexpr int _coefficientFirstEvent = 5;

    /// Higher tiers count as the last one.
    static int GetCoefficientIndex(int tier) {
        const auto entry = std::ranges::find_if(
            _coefficientConfigs, [tier](const CoefficientReward& reward) { return reward.tier >= tier; });
        return int(std::min(entry, _coefficientConfigs.end() - 1) - _coefficientConfigs.begin());
    }
    static int GetCoefficient(int tier, bool isFirstDay) {
        return _coefficientConfigs[std::size_t(GetCoefficientIndex(tier))].value + isFirstDay;
    }
    static int GetCoefficient(bool isFirstTimeCurentEvent, bool isFirtTimeDay, int tier) {
        return isFirstTimeCurentEvent ? _coefficientFirstEvent : GetCoefficient(tier, isFirtTimeDay);
    }
};

}  // namespace QProject
