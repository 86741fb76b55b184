#pragma once

namespace QProject {

/// Prices of the challenge mode.
struct ChallengeMode {
    static constexpr int TIME_BY_HOUR_TO_RECHARGE_1FREEPLAY = 8;
    static constexpr int PRICE_TO_BUY_3_PLAYABLE_TURN = 20;
};

}  // namespace QProject
