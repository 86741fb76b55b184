#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// Gives a particle emitter the size of a widget.
class MatchParticleEmitterShapeToRectTransform : public Component {
public:
    // Set in the template.
    Handle<ParticleSystem> p;
    Handle<Box> r;

    void late() override;
};

/// Spins its object by an angle of its own in every frame.
class RandomRotation : public Component {
public:
    void frame() override;
};

}  // namespace QProject
