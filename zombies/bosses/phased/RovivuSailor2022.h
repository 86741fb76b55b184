#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The sailor as he came back.
class RovivuSailor2022 : public RovivuBase {
public:
    float FireScale() const override { return 3.5f; }
};

}  // namespace QProject
