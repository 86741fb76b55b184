#pragma once

#include <cstdint>

namespace QProject {

/// The passes and events that run for a time. Servers know them by these names.
enum class EventID : std::int32_t {
    NONE = 0,
    BATTLEPASS_RAIDBOSS = 1,
    BATTLEPASS_DAILY = 2,
    BATTLEPASS_EXTREME = 3,
    EVENT_SHORT_TIME = 4,
    EVENT_LUCKY_WHEEL = 5,
    EVENT_STEP_UP_PURCHASE = 6,
    EVENT_WHEEL_OF_FORTUNE = 7,
    EVENT_GACHA_BOX = 8,
    EVENT_EXCHANGE_SPIN = 9,
    BATTLEPASS_SEASONPASS = 10,
    BATTLEPASS_HEADSHOT_MASTER = 11,
    BULLET_RUSH = 12,
    SURVIVAL_CUP = 13,
    ULTIMATE_STREAK = 14,
    GOLDEN_FORTUNE = 15
};

}  // namespace QProject
