#pragma once

#include "core/Game.h"
#include "engine/drawing/ImageEffect.h"
#include "engine/object/Component.h"
#include "engine/ui/GraphicHook.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// A splash at one of the four edges of the view.
class SEF_PlayerBehit_01 : public Component {
public:
    // Authored.
    Handle<ParticleSystem> MainPar;
    Handle<SceneObject> MainParO;  ///< its object
    float ParSize = 1.2f;
    Vector3 pos1, pos2, pos3, pos4;
    float rot1 = 0, rot2 = -90, rot3 = 180, rot4 = 90;  ///< in degrees

    int ParType = 0;       ///< the edge, 0 to 3; any other: where it was last
    bool testPar = false;  ///< set to play it

    void Play(int typePar);
    void Play();

    void frame() override;
};

/// Smears the picture of its camera outwards from the middle.
class GD_IE_RadialBlurFilter : public ImageEffect {
public:
    float SampleDist = 1;         ///< how far
    float SampleStrength = 2.2f;  ///< how fast it grows towards the edges

    void started() override;
    void late() override;
    void destroyed() override;
};

/// Draws its particles over widgets.
class UpParticleUI : public Component {
public:
    int renderQueue = 2900;
    int sortingOther = 5;

    void started() override;
    void destroyed() override;

private:
    Handle<Material> mMat;  ///< the copy that it has made
};

/// Tells the material of its widget where the widget's sprite lies in the atlas.
class SetUIEffectUV : public Component, public GraphicHook {
public:
    bool isNew = false;  ///< else each corner's colour says where in the widget it is

    void modify(Graphic& graphic, std::span<DrawVertex> corners, const ScreenPlace& place) override;

    // Two shares in one number.
    static float UVToFloat(float x, float y);
    static float UVToFloat_128(float x, float y);
    static float UVToFloat_128_(float x, float y);
};

/// Counts down for whoever tries a lens.
class TestFishEye : public Component {
public:
    bool testNao = false;  ///< set to begin
    float timing = 0;
    float countAnim = 0;  ///< seconds left

    void frame() override;
};

/// Marks what is fitted to screens of 4:3.
class RescaleByScreen43 : public Component {
public:
    bool isScaleW = false;
};

}  // namespace QProject
