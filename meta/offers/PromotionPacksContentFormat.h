#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// What is in a promotion pack, as its popup shows it.
class PromotionPacksContentFormat : public Component {};

}  // namespace QProject
