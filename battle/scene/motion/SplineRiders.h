#pragma once

// What travels along a path of the scene by itself.

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
class Path;
class TrailRenderer;
}  // namespace engine

namespace QProject {

/// Marks a node of a path.
class SplineControlNode : public Component {
public:
    SceneObject& GetTransform() const { return object(); }
};

/// Carries its object a metre above a path, looking at a point further along.
class SplineAnimatorCamera : public Component {
public:
    enum class WrapMode : std::int32_t { Default = 0, Once = 1, Loop = 2, PingPong = 4, ClampForever = 8 };

    Handle<Path> spline;
    float speed = 1;         ///< passes a second
    float targetOffSet = 0;  ///< how far ahead it looks, as a fraction
    WrapMode wrapMode = WrapMode::Once;
    float passedTime = 0;

    /// Brings a value between two ends. The default mode goes round.
    static float WrapValue(float value, float start, float end, WrapMode mode);

    void frame() override;
};

/// Runs particles with a trail along a path, once or again and again.
class TestSpline : public Component {
public:
    Handle<Path> TestThuNe;
    Handle<ParticleSystem> ParTest;
    Handle<TrailRenderer> TrailUan;
    float Duration = 1;  ///< of a run
    bool Play = true;
    int sortingLayer = 1;  ///< the order in which both are drawn
    bool loop = false, playOnAwake = false;
    float delay = 0;            ///< before each run
    float startEffectTime = 0;  ///< when the next is due
    float TempRun = 0;          ///< how far it has come, 0 to 1

    void PlayEF();
    void StopEF();

    void started() override;
    void enabled() override { StopEF(); }
    void disabled() override { StopEF(); }
    void frame() override;

private:
    void Wait();
    float trailTime = 0;  ///< as authored; the trail has none between runs
};

}  // namespace QProject
