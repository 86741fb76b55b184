/*
 * Moves a line from start to end and lets it rest there, with the place worked out from the shared
 * scaled clock by ShinySweep. The widget version reads that clock directly; the scene version
 * subtracts an offset taken in its first frame after being enabled.
 */
#include "ui/widgets/effects/ShinyLineEffect.h"

#include <algorithm>
#include <cmath>

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"

namespace QProject {

float ShinySweep::Phase(float time) const {
    const float period = moveTime + interval;
    return period > 0 ? time - period * std::floor(time / period) : 0;
}

float ShinySweep::Share(float phase) const {
    return phase <= moveTime && moveTime > 0 ? std::clamp(phase / moveTime, 0.0f, 1.0f) : 1;
}

void ShinyLineEffect::frame() {
    const ShinySweep sweep{_moveTime, _interval};
    const float share = sweep.Share(sweep.Phase(TimeScaleManager::ScaledTime() + _delayStart));
    const Vector3 place = lerp(_startAnchorPos, _endAnchorPos, share);
    const Vector2 anchored{place.x, place.y};
    // During the rest the place stays the same, so nothing is written.
    if (!(anchored == _line->anchoredPosition())) _line->setAnchoredPosition(anchored);
}

void ShinyLineEffect3D::enabled() {
    _line->setLocalPosition(_endlocalPosition);
    isStart = true;
    timeOffset = 0;
}

void ShinyLineEffect3D::frame() {
    const ShinySweep sweep{_moveTime, _interval};
    const float phase = sweep.Phase(TimeScaleManager::ScaledTime() + _delayStart - timeOffset);
    if (isStart) {
        // With a period of 2 and a clock of 7.5 the phase is 1.5; taking that off leaves 6, whose
        // phase is 0, so the sweep starts from its beginning.
        timeOffset = phase;
        isStart = false;
        return;
    }
    _line->setLocalPosition(lerp(_startlocalPosition, _endlocalPosition, sweep.Share(phase)));
}

DESCRIBE(ShinyLineEffect, Component) {
    FIELDS(_line, _startAnchorPos, _endAnchorPos, _delayStart, _moveTime, _interval);
}
DESCRIBE(ShinyLineEffect3D, Component) {
    FIELDS(_line, _startlocalPosition, _endlocalPosition, _delayStart, _moveTime, _interval);
}

}  // namespace QProject
