/*
 * Holds helpers for effects on the screen and on widgets: a splash at an edge, a radial blur,
 * particles drawn among widgets, atlas data for a widget's shader, and a countdown. Those that
 * make a material of their own do so in started() and unload it in destroyed(). The test flags are
 * cleared as they are read, so one setting acts once.
 */
#include "battle/effects/ambient/ScreenEffects.h"

#include <cmath>

#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"

namespace QProject {

void SEF_PlayerBehit_01::Play(int typePar) {
    ParType = typePar;
    Play();
}

void SEF_PlayerBehit_01::Play() {
    const std::pair<Vector3, float> edges[] = {{pos1, rot1}, {pos2, rot2}, {pos3, rot3}, {pos4, rot4}};
    // Any other type skips the placing, so the splash plays where the last one left it. The
    // rotation is authored in degrees but stored in radians: -90 becomes about -1.57.
    if (ParType >= 0 && ParType < std::ssize(edges)) {
        MainParO->setLocalPosition(edges[ParType].first);
        MainPar->rotation = edges[ParType].second * kRadiansPerDegree;
    }
    MainPar->size = ParSize;
    MainPar->play();
}

void SEF_PlayerBehit_01::frame() {
    if (std::exchange(testPar, false)) Play();
}

void GD_IE_RadialBlurFilter::started() {
    auto own = std::make_unique<Material>(drawing().shaders().find("IE/RadialBlurFilter"));
    // The assets own the material from here on; the member only refers to it, until destroyed()
    // unloads it.
    material = static_cast<Material*>(&assets().keep(std::move(own), "RadialBlur"));
}

void GD_IE_RadialBlurFilter::late() {
    material->set("_SampleDist", SampleDist);
    material->set("_SampleStrength", SampleStrength);
}

void GD_IE_RadialBlurFilter::destroyed() {
    assets().unload(material);
}

void UpParticleUI::started() {
    const Handle<Renderer> renderer = object().component<Renderer>();
    // A copy is needed because the queue is changed below, which would otherwise reach every
    // renderer that shares the material.
    mMat = renderer ? copyOf(renderer->sharedMaterial()) : nullptr;
    if (mMat) {
        mMat->setQueue(renderQueue);
        renderer->setMaterial(mMat);
    }
    if (const auto particles = object().component<ParticleSystem>()) particles->sortingOrder = sortingOther;
}

void UpParticleUI::destroyed() {
    assets().unload(mMat);
}

// Corners 0 and 2 are taken as opposite ones of the sprite, hence the need for at least three.
// Corners beyond these matter only for the colours.
void SetUIEffectUV::modify(Graphic& graphic, std::span<DrawVertex> corners, const ScreenPlace& place) {
    if (!isActiveAndEnabled() || corners.size() < 3) return;
    if (!isNew) {
        const Rect rect = graphic.box().rect();
        const Vector2 lowerLeft = place.at({rect.x, rect.y});
        // Projects the way from the lower left corner onto a side, which also works for a turned
        // widget. A way of (50, 0) along a side of (200, 0) gives 10000 / 40000 = 0.25.
        const auto share = [](Vector2 way, Vector2 side) {
            return clamp01(dot(way, side) / dot(side, side));
        };
        for (DrawVertex& corner : corners) {
            const Vector2 way = corner.position - lowerLeft;
            corner.color =
                Color32(Color{share(way, place.right * rect.width), share(way, place.up * rect.height), 0});
        }
    }
    const Vector2 from = corners[0].picture, size = corners[2].picture - from;
    // Passes the scale and then the start of the sprite's part of the atlas. A part from 0.25 to
    // 0.75 has size 0.5, so it gives scale 2 and start 0.25. An empty part is skipped, as it would
    // divide by zero.
    if (graphic.material && size.x != 0 && size.y != 0)
        graphic.material->set("_CustomTextureTransform", Vector4{1 / size.x, 1 / size.y, from.x, from.y});
}

namespace {

// Cuts both shares to whole steps and puts the high one above the low one. UVToFloat(0.5, 1) gives
// 2047 + 4095 * 4096 = 16775167. The largest result there is 16777215, which a float still holds
// exactly; more steps would lose the low share.
float PackShares(float low, float high, float steps, float shift) {
    return std::floor(clamp01(low) * steps) + std::floor(clamp01(high) * steps) * shift;
}

}  // namespace

float SetUIEffectUV::UVToFloat(float x, float y) {
    return PackShares(x, y, 4095, 4096);
}
// Here y is the low part and x the high one, unlike in the other two: (0.5, 0.25) gives 25 + 50 *
// 128 = 6425.
float SetUIEffectUV::UVToFloat_128(float x, float y) {
    return PackShares(y, x, 100, 128);
}
float SetUIEffectUV::UVToFloat_128_(float x, float y) {
    return PackShares(x, y, 255, 256);
}

void TestFishEye::frame() {
    if (std::exchange(testNao, false)) countAnim = timing;
    // The last step may take the count slightly below zero, so test for being over with <= 0 and
    // not with == 0.
    if (countAnim > 0) countAnim -= TimeScaleManager::ScaleDeltaTime();
}

DESCRIBE(SEF_PlayerBehit_01, Component) {
    FIELDS(MainPar, MainParO, ParType, ParSize, pos1, pos2, pos3, pos4, rot1, rot2, rot3, rot4, testPar);
}
DESCRIBE(GD_IE_RadialBlurFilter, ImageEffect) {
    FIELDS(SampleDist, SampleStrength);
}
DESCRIBE(UpParticleUI, Component) {
    FIELDS(renderQueue, sortingOther);
}
DESCRIBE(SetUIEffectUV, Component) {
    FIELDS(isNew);
}
DESCRIBE(TestFishEye, Component) {
    FIELDS(testNao, timing);
}
DESCRIBE(RescaleByScreen43, Component) {
    FIELDS(isScaleW);
}

}  // namespace QProject
