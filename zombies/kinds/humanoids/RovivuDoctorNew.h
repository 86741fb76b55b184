#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// The doctor, who drinks himself into a stronger shape.
class RovivuDoctorNew : public RovivuNormalNew {
public:
    int modelLevel = 1;  ///< 3 when he has changed

    bool HasChangedShape() const override { return modelLevel == 3; }
};

}  // namespace QProject
