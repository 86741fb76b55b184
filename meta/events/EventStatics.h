#pragma once

namespace QProject {

/// Fixed values of the events.
struct EventStatics {
    static constexpr int battlePassMaxBuyBP35 = 0;  ///< pass packs that can be bought
};

}  // namespace QProject
