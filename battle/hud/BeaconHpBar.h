#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// The bars of a beacon that has to be protected.
class BeaconHpBar : public engine::Component {};

}  // namespace QProject
