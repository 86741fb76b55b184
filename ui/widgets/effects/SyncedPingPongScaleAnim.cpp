/*
 * Sets a uniform scale from the scaled clock alone, with no state of its own, swinging between
 * start and end.
 */
#include "ui/widgets/effects/SyncedPingPongScaleAnim.h"

#include <algorithm>
#include <cmath>

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void SyncedPingPongScaleAnim::frame() {
    if (duration <= 0) return;
    const float time = TimeScaleManager::ScaledTime();
    const float cycle = std::floor(time / duration);
    const float share = std::clamp((time - cycle * duration) / duration, 0.0f, 1.0f);
    // Time 0.75 at duration 0.3 is cycle 2, share 0.5: even, so growing, at 1.05.
    const bool grows = std::fmod(cycle, 2.0f) == 0;
    const float scale = grows ? start + share * (end - start) : end + share * (start - end);
    object().setLocalScale(Vector3::one() * scale);
}

DESCRIBE(SyncedPingPongScaleAnim, Component) {
    FIELDS(duration, start, end);
}

}  // namespace QProject
