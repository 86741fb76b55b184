/*
 * Two riders that turn passing time into a fraction of a path and ask the path for the place.
 * SplineAnimatorCamera lets its time grow without end and wraps it at each look-up. TestSpline
 * runs its fraction from 0 to 1 itself and waits out a delay before a run; a fraction of exactly 0
 * marks a run that has yet to begin.
 */
#include "battle/scene/motion/SplineRiders.h"

#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/path/Path.h"
#include "engine/time/Clock.h"

namespace QProject {

// The caller here uses the ends 0 and 1. A value of 1.25 then becomes 0.25 going round, 0.75 going
// back and forth, and 1 when clamped.
float SplineAnimatorCamera::WrapValue(float value, float start, float end, WrapMode mode) {
    switch (mode) {
        case WrapMode::Default:
        case WrapMode::Loop:
            return repeat(value, end - start) + start;
        case WrapMode::PingPong:
            return pingPong(value, end - start) + start;
        case WrapMode::Once:
        case WrapMode::ClampForever:
            return clamp(value, start, end);
    }
    return value;
}

void SplineAnimatorCamera::frame() {
    passedTime += clock().deltaTime() * speed;
    const auto at = [&](float time) { return spline->positionAt(WrapValue(time, 0, 1, wrapMode)); };
    const Vector3 place = at(passedTime) + Vector3::up();
    // The look goes from the raised place to a point on the path itself, so it tilts down a
    // little. With an offset of 0 it points straight down.
    object().place(place, Quaternion::lookRotation(at(passedTime + targetOffSet) - place));
}

void TestSpline::started() {
    TrailUan->sortingOrder = ParTest->sortingOrder = sortingLayer;
    // Kept before the first run, because frame() sets the trail's own time to 0 at the end of a
    // run and needs this to restore it.
    trailTime = TrailUan->time;
    Play = playOnAwake;
    Wait();
}

void TestSpline::Wait() {
    startEffectTime = clock().time() + delay;
}

void TestSpline::PlayEF() {
    TempRun = 0;
    Play = true;
    Wait();
}

void TestSpline::StopEF() {
    if (ParTest) {
        ParTest->stop();
        ParTest->clear();
    }
    Wait();
}

void TestSpline::frame() {
    if (!Play || clock().time() <= startEffectTime) return;
    if (TempRun == 0) {
        ParTest->play();
        TrailUan->time = trailTime;
    }
    // Duration 2 and a frame of 0.02 seconds add 0.01, so a run takes about a hundred frames.
    TempRun += clock().deltaTime() / Duration;
    if (TempRun > 1) {
        // Zero makes the next run start afresh, and it puts the particles back at the start of the
        // path below. The trail's time goes to 0 along with it, so that the jump back is not
        // drawn.
        TempRun = TrailUan->time = 0;
        ParTest->stop();
        Play = loop;
        if (loop) Wait();
    }
    ParTest->object().setPosition(TestThuNe->positionAt(TempRun));
}

using SplineWrapMode = SplineAnimatorCamera::WrapMode;
DESCRIBE_ENUM(SplineWrapMode, Default, Once, Loop, PingPong, ClampForever);
DESCRIBE(SplineControlNode, Component) {}
DESCRIBE(SplineAnimatorCamera, Component) {
    FIELDS(spline, speed, targetOffSet, wrapMode, passedTime);
}
DESCRIBE(TestSpline, Component) {
    FIELDS(TestThuNe, ParTest, TrailUan, Duration, Play, sortingLayer, loop, playOnAwake, delay);
    OPERATIONS(PlayEF, StopEF);
}

}  // namespace QProject
