#pragma once

#include <array>

#include "engine/session/Session.h"

namespace QProject {

/// The event of the gacha box.
class ELOGachaBoxController {
public:
    /// A developer's own rates are in use.
    static bool& IsCheatRate() { return engine::sessionState<OwnRates>().isOn; }
    static std::array<float, 5>& CheatRateGachaBox() {  ///< from common to mythical
        return engine::sessionState<OwnRates>().rates;
    }

private:
    struct OwnRates {
        bool isOn = false;
        std::array<float, 5> rates{};
    };
};

}  // namespace QProject
