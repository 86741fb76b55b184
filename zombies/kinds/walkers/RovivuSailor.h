#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The sailor.
class RovivuSailor : public RovivuBase {};

}  // namespace QProject
