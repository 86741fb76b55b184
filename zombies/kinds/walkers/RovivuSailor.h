#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The sailor.
class RovivuSailor : public RovivuBase {
public:
    float FireScale() const override { return 3.5f; }
};

}  // namespace QProject
