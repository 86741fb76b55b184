#pragma once

#include <cstdint>

#include "engine/base/Date.h"

namespace engine {

struct RunProfile;

/// Counts of 100 nanoseconds, the unit in which all clocks are summed.
using Ticks = std::int64_t;
inline constexpr Ticks kTicksPerSecond = 10'000'000;

/// Every run advances in frames of exactly this length, with a window or without.
inline constexpr int kFramesPerSecond = 60;

/// All times of the session. Each value is one and the same for a whole frame, so what one part stores equals
/// what another compares.
class Clock {
public:
    explicit Clock(const RunProfile& profile);

    // --- Frame time, in seconds ---------------------------------------------------------------------------
    float deltaTime() const { return delta_; }          ///< scaled; can be 0. In a physics step: its length
    float realDeltaTime() const { return realDelta_; }  ///< the same whatever the time scale
    float time() const { return time_; }                ///< scaled, since start
    float realTime() const { return realTime_; }        ///< since start, whatever the time scale
    float timeSinceSceneLoad() const;
    int frameNumber() const { return frameNumber_; }  ///< from 1

    /// From the next frame on. Scales routines, timers, tweens, animators, particles and physics together.
    void setTimeScale(float scale);
    float timeScale() const { return timeScale_; }

    float stepLength() const { return stepLength_; }  ///< of a physics step
    void setStepLength(float seconds) { stepLength_ = seconds; }

    // --- Dates --------------------------------------------------------------------------------------------
    /// The wall clock of the run: the machine's in a played game, simulated time from a fixed date headless.
    Date now() const;
    Date nowUtc() const;
    Span zone() const;  ///< how far local time is ahead of UTC

    /// Seconds since start that run on in the background. Read anew at each call in a played game.
    double runningSeconds() const;

    // --- For the session ----------------------------------------------------------------------------------
    void beginFrame();
    bool beginStep();  ///< false when no physics step is due in this frame
    void endSteps();
    void sceneLoaded() { sceneLoadedAt_ = scaledTicks_; }
    Ticks scaledTicks() const { return scaledTicks_; }
    Ticks realTicks() const { return realTicks_; }

private:
    Date start_;
    bool followsMachine_;  ///< else dates and running time are simulated
    double machineStart_;
    Ticks scaledTicks_ = 0;
    double scaledRest_ = 0;  ///< less than one tick, so that slow motion loses no time
    Ticks realTicks_ = 0;
    Ticks sceneLoadedAt_ = 0;
    Ticks stepTicks_ = 0;  ///< scaled time not yet covered by physics steps
    float delta_ = 0, realDelta_ = 0, time_ = 0, realTime_ = 0;
    float frameDelta_ = 0;  ///< deltaTime outside the physics steps
    float timeScale_ = 1;
    float stepLength_ = 0.02f;
    int frameNumber_ = 0;
};

Clock& clock();

}  // namespace engine
