#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// The snail.
class RovivuSnail : public RovivuNormalNew {
public:
    bool _isHide = false;  ///< inside of its shell

    bool IsSheltered() const override { return _isHide; }
    void OnHideBegun() override { _isHide = true; }
    void OnHideEnded() override { _isHide = false; }
};

}  // namespace QProject
