#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// Base of the second generation of zombies.
class RovivuNormalNew : public RovivuBase {};

}  // namespace QProject
