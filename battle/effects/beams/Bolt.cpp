/*
 * Shapes and draws a jagged line by midpoint displacement. A derived class calls Begin() for new
 * ends, then FindCorners() and Draw(), which share TempVectorDic and EndPos. After that frame()
 * counts alphaMesh down and lets the derived class renew the colours.
 */
#include "battle/effects/beams/Bolt.h"

#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void Bolt::Begin(const Vector3& begin, const Vector3& end) {
    BeginPos = begin;
    EndPos = end;
    playing = true;
    BeginColor.a = Endcolor.a = 1;
    alphaMesh = ALPHA_MESH;
}

// With a chain, its objects replace both ends, and EndPos is overwritten for Draw(). Each piece
// adds its start but not its end, so neighbouring pieces meet without a doubled corner.
void Bolt::FindCorners(float finest, float offsetScale) {
    TempVectorDic.clear();
    if (PosChain.empty()) return Subdivide(BeginPos, EndPos, TotalDisplace, finest, offsetScale);
    for (int i = 1; i < PosChain.size(); ++i) {
        Subdivide(PosChain[i - 1]->localPosition(), PosChain[i]->localPosition(), TotalDisplace, finest,
                  offsetScale);
    }
    EndPos = PosChain.last()->localPosition();
}

// Recursion takes the first half and the loop goes on with the second, so corners are added in
// order from start to end. With displace 4 and finest 1 it halves at 4, 2 and 1, which gives 8
// corners, and the push shrinks along with displace. The test for more than 0 ends the halving
// even if finest is 0 or less.
void Bolt::Subdivide(Vector3 start, const Vector3& end, int displace, float finest, float offsetScale) {
    const auto draw = [](const Vector2& range) { return sharedRandom().range(range.x, range.y); };
    while (displace > 0 && float(displace) >= finest) {
        const Vector3 offset{draw(RndX), draw(RndY), draw(RndZ)};
        const Vector3 middle = (start + end) / 2 + offset * (offsetScale * float(displace));
        displace /= 2;
        Subdivide(start, middle, displace, finest, offsetScale);
        start = middle;
    }
    TempVectorDic.add(start);
}

void Bolt::Draw(float glowScale) {
    // One point more than there are corners, because the list lacks the end.
    LightingMesh->setCount(TempVectorDic.size() + 1);
    for (int i = 0; i < TempVectorDic.size(); ++i) {
        LightingMesh->setPoint(i, TempVectorDic[i]);
        if (!Glow) continue;
        const float size = sharedRandom().range(RandomParSize.x, RandomParSize.y) * glowScale;
        const Vector3 place = Glow->object().toLocal(TempVectorDic[i]);
        Glow->emitOne(
            {.position = place, .velocity = {}, .lifetime = GlowTime, .size = size, .color = GlowColor});
    }
    LightingMesh->setPoint(TempVectorDic.size(), EndPos);
    if (!SpaxParticles) return;
    SpaxParticles->object().setPosition(EndPos);
    SpaxParticles->play();
}

void Bolt::frame() {
    // The time is tested before it is reduced, so RenewColors() normally gets one last call with a
    // negative rest and must cope with it.
    if (!playing || alphaMesh < 0) return;
    alphaMesh -= TimeScaleManager::ScaleDeltaTime();
    RenewColors();
}

DESCRIBE(Bolt, Component) {
    FIELDS(LightingMesh, SpaxParticles, Glow, RandomParSize, GlowColor, GlowTime, TotalDisplace, RndX, RndY,
           RndZ, BeginColor, Endcolor, PosChain, ALPHA_MESH);
}

}  // namespace QProject
