#pragma once

#include "battle/effects/EnvHitEff.h"
#include "core/Game.h"
#include "engine/drawing/ParticleSystem.h"

namespace QProject {

/// Blood, splinters and sparks: so many particles of each system at once.
class HitBurst : public EnvHitEff {
public:
    List<Handle<ParticleSystem>> systems;
    List<int> counts;        ///< one for each system; 1 where there is none
    float usualSize = 0.7f;  ///< of the first system, in place of 0
    bool isBlood = false;    ///< not shown in Korea

    void Emit() override;
    using EnvHitEff::Play;
    void Play() override;
    void SetSizeEff(float size) override;
};

}  // namespace QProject
