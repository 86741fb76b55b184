#pragma once

#include <algorithm>

namespace QProject {

/// A timer that its owner counts. At exactly its duration it is neither cooling nor finished.
struct Cooldown {
    float elapse = 0, duration = 0;  ///< seconds

    Cooldown() = default;
    explicit Cooldown(float seconds) : duration(seconds) {}

    void Update(float deltaTime) { elapse += deltaTime; }
    /// Counts, and answers `isFinished`.
    bool RunsOut(float deltaTime) { return Update(deltaTime), isFinished(); }
    void Restart() { elapse = 0; }
    void Restart(float seconds) { *this = Cooldown(seconds); }
    void End() { elapse = duration; }

    bool isFinished() const { return elapse > duration; }
    bool isCooling() const { return elapse < duration; }
    explicit operator bool() const { return isCooling(); }
    float remain() const { return std::max(duration - elapse, 0.0f); }
    float progress() const { return duration > 0 ? std::clamp(elapse / duration, 0.0f, 1.0f) : 1; }
};

}  // namespace QProject
