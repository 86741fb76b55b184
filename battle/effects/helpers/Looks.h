#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

// Each changes how its object looks without any code of the game.

/// Plays the particles of its object again and again, after waits of any length between two bounds.
class ParticleActivator : public Component {
public:
    float intervalMin = 0, intervalMax = 0;  ///< seconds

    void started() override;
    void frame() override;

private:
    float DrawInterval() const;
    float currentTime = 0;  ///< scaled time at which it is due
};

/// Turns the shape that the particles of its object start from.
class ParticleLerpParam : public Component {
public:
    float rotationSpeed = 0;  ///< degrees in each frame

    void frame() override;
};

/// Two colours, and how far a clip has brought the one to the other.
struct ColorBlend {
    Color startColor, endColor;
    float blend = 1;

    Color Blended() const { return lerp(startColor, endColor, blend); }
};

/// Gives that colour to an image.
class FadeAnimColor : public Component, public ColorBlend {
public:
    Handle<Image> image;
    void frame() override;
};

/// Gives it to a text.
class TextAnimColor : public Component, public ColorBlend {
public:
    Handle<Label> textMesh;
    void frame() override;
};

/// Lets a gun glow up and down in gold. Its material stays shared.
class StandardShaderControl : public Component {
public:
    Handle<SceneObject> meshGun;
    void frame() override;
};

/// Puts one to four dots behind the text of its label, in turn.
class TextAnim : public Component {
public:
    void started() override;
    void step() override;

private:
    Handle<Label> label;
    std::string originalText;
    int counter = 0;  ///< steps of this round
};

}  // namespace QProject
