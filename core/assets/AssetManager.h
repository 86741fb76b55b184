#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// Keeps pools of the small widgets that the screens show many of.
class AssetManager : public engine::Component {};

}  // namespace QProject
