/*
 * Sets a bolt's shape through the steps of its base class and fades it by the time that is left.
 */
#include "battle/effects/beams/ZeusChainEffect.h"

#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

ZeusChainEffect::ZeusChainEffect() {
    RandomParSize = {0.7f, 1};
    GlowTime = 0.18f;
    RndX = RndY = RndZ = {-0.12f, 0.12f};
}

void ZeusChainEffect::StartAction(const Vector3& begin, const Vector3& end) {
    Begin(begin, end);
    Play();
}

void ZeusChainEffect::Play() {
    FindCorners(DistanceOffet, 1);
    Draw(1);
}

void ZeusChainEffect::RenewColors() {
    constexpr float kFades = 0.2f;  // seconds
    // With 0.1 seconds left the alpha is 0.5. A longer ALPHA_MESH keeps the bolt opaque until the
    // last 0.2 seconds, and a negative rest gives 0.
    BeginColor.a = Endcolor.a = clamp01(alphaMesh / kFades);
    LightingMesh->setColors(BeginColor, Endcolor);
}

DESCRIBE(ZeusChainEffect, Bolt) {
    FIELDS(DistanceOffet);
}

}  // namespace QProject
