#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
}  // namespace engine

namespace QProject {

// Each moves or ends its object without any code of the game.

/// Lets a camera tremble around where it stood at first, for ever.
class CameraShake : public Component {
public:
    float frequency = 0;
    float amplitudePosition = 0;
    float amplitudeRotation = 0;  ///< in radians

    void started() override;
    void frame() override;

private:
    Vector3 cameraPosition;
    Quaternion cameraRotation;
};

/// Spins its object about its own axes.
class RotationController : public Component {
public:
    float speedX = 20, speedY = 40, speedZ = 80;  ///< degrees per second

    void frame() override;
};

/// Plays one of several clips; another clip says which.
class IntroPlayAnimations : public Component {
public:
    Handle<ClipPlayer> animation;
    List<Handle<AnimationClip>> anims;
    int playingIndex = 0;

    void started() override;
    void frame() override;

private:
    int cachePlayIndex = -10;  ///< of the last that it has played
};

/// Destroys its object after a while.
class AutoDestroyObj : public Component {
public:
    float time = 0;  ///< seconds

    void frame() override;

private:
    float elapsedTime = 0;
};

}  // namespace QProject
