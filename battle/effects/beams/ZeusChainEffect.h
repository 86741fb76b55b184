#pragma once

#include "battle/effects/beams/Bolt.h"

namespace QProject {

/// The bolt that jumps from one zombie to the next, and fades.
class ZeusChainEffect : public Bolt {
public:
    float DistanceOffet = 0.5f;  ///< pieces are halved down to this displacement; authored

    ZeusChainEffect();
    void StartAction(const Vector3& begin, const Vector3& end);
    void Play();  ///< another shape between the same ends

private:
    void RenewColors() override;
};

}  // namespace QProject
