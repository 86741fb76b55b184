#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// A piranha.
class RovivuPiranhas : public RovivuNormalNew {
public:
    bool IsHide() const override {
        UNBUILT("RovivuPiranhas.IsHide");
        return false;
    }
};

}  // namespace QProject
