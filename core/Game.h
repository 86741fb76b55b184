#pragma once

// What nearly every header of the game needs, and nothing heavy.

#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "engine/object/Handle.h"

namespace engine {
class Clock;
Clock& clock();
}  // namespace engine

/// The game's own namespace. The layer's names are seen from here; a game class of the same name hides them.
namespace QProject {
using namespace engine;
using engine::clock;  // and not the C library's
}  // namespace QProject
