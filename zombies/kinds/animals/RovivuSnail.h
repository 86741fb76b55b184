#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// The snail.
class RovivuSnail : public RovivuNormalNew {
public:
    bool _isHide = false;  ///< inside of its shell
};

}  // namespace QProject
