#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

class BatAttackArea;

/// The bat.
class RovivuBatNew : public RovivuNormalNew {
public:
    Handle<BatAttackArea> BatAttackAreaRef;  ///< it attacks from there
};

}  // namespace QProject
