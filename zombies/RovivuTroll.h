#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The troll.
class RovivuTroll : public RovivuBase {};

}  // namespace QProject
