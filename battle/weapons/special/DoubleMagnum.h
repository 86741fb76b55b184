#pragma once

#include <array>

#include "battle/weapons/special/DoubleGunBase.h"

namespace QProject {

/// Two Magnums. The first trigger after a pause fires both; then they take turns. With one bullet left on
/// each side they empty themselves in a burst.
class DoubleMagnum : public DoubleGunBase {
public:
    using DoubleGunBase::DoubleGunBase;

    // Seconds from the trigger to each shot of the burst.
    static constexpr std::array rightgunultimatetrigger = {0.f, 0.15f, 0.3f, 0.45f};
    static constexpr std::array leftgunultimatetrigger = {0.05f, 0.2f, 0.35f, 0.5f};

    float lasttimeshot = 0;  ///< scaled time

    void HandleShotting() override;
    void UltimateShooting() override;
};

}  // namespace QProject
