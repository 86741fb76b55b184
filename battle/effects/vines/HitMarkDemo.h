#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/Layers.h"

namespace engine {
class Animator;
class ParticleSystem;
class Picture;
class Renderer;
class SoundSource;
class Texture;
}  // namespace engine

namespace QProject {

// A shooting range for marks that a body's shader draws. No battle uses it.

/// Tells a body's material where it was hit last, and how fresh each mark is.
class DichBit : public Component {
public:
    /// A pixel holds a byte for each axis: the mark's place around the body, this far to each side.
    static constexpr float kReach = 2;

    // Authored.
    Handle<Renderer> skinnedMesh;
    List<Handle<SceneObject>> listPos;                       ///< an anchor for each mark, used in turn
    Handle<ParticleSystem> parSource;                        ///< may be none
    Handle<Picture> debugImage;                              ///< may be none
    float duration = 10;                                     ///< seconds in which a mark fades
    int head = 1, handL = 1, handR = 1, legL = 1, legR = 1;  ///< 0: that part is not drawn

    List<float> localAlpha;  ///< seconds left of each

    void Hit(const Handle<SceneObject>& part, const Vector3& point);

    void started() override;
    void frame() override;
    void destroyed() override;

private:
    List<Handle<ParticleSystem>> listPars;
    Handle<Texture> posTexture;  ///< a pixel for each mark
    int next = 0;
};

/// Fires along the view while the space key is held.
class CameraRaycaster : public Component {
public:
    Handle<DichBit> dichBit;
    Handle<SoundSource> gunSound;
    float fps = 0.05f;  ///< seconds between two shots
    float rayLength = 100;
    LayerMask layerMask = kDefaultRayLayers;

    void frame() override;

private:
    void Shoot();
    float countdown = 0;
};

/// Turns the view while the left mouse button is held.
class CameraControllerDemo : public Component {
public:
    float sensitivity = 100;
    Handle<SceneObject> playerBody;

    void started() override;
    void frame() override;

private:
    float pitch = 0, yaw = 0;
};

/// Lifts the pieces of a burst above where their clip has put them.
class RemapExplosionPosition : public Component {
public:
    List<Handle<SceneObject>> animObjs;
    float heightOffset = 0, time = 0;  ///< the lift is their product

    void Reset();  ///< the clip begins anew
    void late() override;
};

}  // namespace QProject
