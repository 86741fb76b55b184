#pragma once

#include <cstdint>

#include "engine/base/Log.h"

namespace QProject {

enum class CardStat : std::int32_t;

/// The cards that work right now, small at the edge of the battle's screen.
class CardSystemIngame {
public:
    static void HideSmallCard(CardStat /*stat*/, bool /*immediate*/) {
        UNBUILT("CardSystemIngame.HideSmallCard");
    }
    // Cards that work in one gun only: shown while it is in the hands.
    static void CacheAddToQueue(int /*gunId*/, CardStat /*stat*/) {
        UNBUILT("CardSystemIngame.CacheAddToQueue");
    }
    static void CacheAndHideSmallCard(int /*gunId*/, CardStat /*stat*/) {
        UNBUILT("CardSystemIngame.CacheAndHideSmallCard");
    }
};

}  // namespace QProject
