#pragma once

#include <cstdint>

namespace QProject {

/// What scenery is made of, for the marks and sounds of bullets.
enum class EffectType : std::int32_t { None, Wall, Ground, Iron };

}  // namespace QProject
