#pragma once

namespace QProject {

/// What a short-time event turns around, as its schedule says it.
struct ESTForm {
    static constexpr int FreeSpins = 1;  ///< missions, and free spins of the lucky spinner
    static constexpr int Bosses = 2;     ///< killed bosses, and a wheel of its own
    static constexpr int Tokens = 3;     ///< tokens that zombies drop, and a slot machine
};

}  // namespace QProject
