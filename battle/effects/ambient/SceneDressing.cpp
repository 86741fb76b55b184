/*
 * Runs small decorations on scaled game time: a light that follows a curve, particles moved to
 * another sorting layer, and a spark that travels a path between pauses. The light keeps its clock
 * in frame(), while its routine samples the curve at a slower pace. The spark is driven by frame()
 * alone.
 */
#include "battle/effects/ambient/SceneDressing.h"

#include "core/TimeScaleManager.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/path/Path.h"

namespace QProject {

void SC_EF_LightAnim_01::frame() {
    currTime += TimeScaleManager::ScaleDeltaTime();
    // The overshoot is carried into the next round: with a length of 2, a time of 2.03 becomes
    // 0.03. A curve without length holds the time at 0.
    if (const float length = LightAnimCurve.lastTime(); currTime > length)
        currTime = length > 0 ? currTime - length : 0;
}

Routine SC_EF_LightAnim_01::Flicker() {
    constexpr float kBetweenChanges = 0.05f;
    co_await seconds(DelayLight);
    while (true) {
        co_await seconds(kBetweenChanges);
        object().component<Light>()->intensity = LightAnimCurve.evaluate(currTime);
    }
}

void SC_EF_DisWakeUp_01::started() {
    for (const Handle<ParticleSystem>& system : object().componentsBelow<ParticleSystem>())
        system->sortingLayer = "Par";
}

void BorderFx::started() {
    Trail->sortingOrder = Particle->sortingOrder = sortingLayer;
}

// Alternates between waiting and running. The frame that ends the wait only sets Play, so the
// particles start in the next one, where a share of 0 marks the beginning.
void BorderFx::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (!Play) {
        timeDelayCount += delta;
        Play = timeDelayCount > Delay;
        if (Play) timeDelayCount = 0;
        return;
    }
    if (timePlayCount == 0) Particle->play();
    timePlayCount += delta / Duration;
    // The share goes back to 0 before the position is set below, so the path is never asked for a
    // place beyond 1.
    if (timePlayCount > 1) {
        timePlayCount = Trail->time = 0;
        Play = false;
        Particle->stop();
    }
    Particle->object().setPosition(Spline->positionAt(timePlayCount));
}

DESCRIBE(SC_EF_LightAnim_01, Component) {
    FIELDS(LightAnimCurve, DelayLight);
}
DESCRIBE(SC_EF_DisWakeUp_01, Component) {}
DESCRIBE(SC_EF_ShellEF_01, Component) {
    FIELDS(ShellEfect);
}
DESCRIBE(BorderFx, Component) {
    FIELDS(Spline, Particle, Trail, Duration, Delay, Play, sortingLayer);
}

}  // namespace QProject
