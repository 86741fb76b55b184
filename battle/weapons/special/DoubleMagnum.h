#pragma once

#include "battle/weapons/special/DoubleGunBase.h"

namespace QProject {

/// Two Magnums. The first trigger after a pause fires both; then they take turns. With one bullet left on
/// each side they empty themselves in a burst.
class DoubleMagnum : public DoubleGunBase {
public:
    using DoubleGunBase::DoubleGunBase;

    float lasttimeshot = 0;  ///< scaled time

    void HandleShotting() override;
    void UltimateShooting() override;
};

}  // namespace QProject
