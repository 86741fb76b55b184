#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// Flies up from the grenade button when one is used. Its tweens stand below it.
class GrenadeCountEff : public engine::Component {};

}  // namespace QProject
