#pragma once

#include <cstdint>

namespace QProject {

/// When numbers rise from a zombie that was hit.
enum class eShowDamage : std::int32_t { IsCrit = 0, Never = 1, Alway = 2 };

/// The three come in turn.
constexpr eShowDamage NextShowDamage(eShowDamage type) {
    return eShowDamage((int(type) + 1) % 3);
}

}  // namespace QProject
