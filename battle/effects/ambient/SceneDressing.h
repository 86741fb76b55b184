#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
class Path;
class TrailRenderer;
}  // namespace engine

namespace QProject {

/// Lets the light on its object flicker.
class SC_EF_LightAnim_01 : public Component {
public:
    Curve LightAnimCurve;  ///< its intensity over the seconds
    float DelayLight = 0;  ///< seconds until it begins

    float getCurrTime() const { return currTime; }

    void started() override { start(Flicker()); }
    void frame() override;

private:
    Routine Flicker();
    float currTime = 0;
};

/// Draws all particles below it over other things that are seen through.
class SC_EF_DisWakeUp_01 : public Component {
public:
    void started() override;
};

/// Names the particles of a gun's empty shells.
class SC_EF_ShellEF_01 : public Component {
public:
    Handle<ParticleSystem> ShellEfect;
};

/// A spark that runs along a path, again and again.
class BorderFx : public Component {
public:
    // Authored.
    Handle<Path> Spline;
    Handle<ParticleSystem> Particle;
    Handle<TrailRenderer> Trail;
    float Duration = 1, Delay = 2;  ///< seconds of a run, and before each
    int sortingLayer = 1;           ///< the order of both among what is drawn

    bool Play = false;  ///< it runs

    void started() override;
    void frame() override;

private:
    float timePlayCount = 0;   ///< share of the run
    float timeDelayCount = 0;  ///< seconds waited
};

}  // namespace QProject
