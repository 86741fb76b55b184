/*
 * Counts the waiting time down by one for each second of unscaled time, until it is below 1.
 */
#include "ui/screens/OverheatCtrl.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void OverheatCtrl::frame() {
    if (_timeRemainCoolDown < 1) return;
    _timeRemainCoolDownUpdate += TimeScaleManager::UnScaleDeltaTime();
    if (_timeRemainCoolDownUpdate <= 1) return;
    // Keeps the fraction: 1.02 leaves 0.02.
    _timeRemainCoolDownUpdate -= 1;
    --_timeRemainCoolDown;
}

DESCRIBE(OverheatCtrl, Component) {
    FIELDS(_timeRemainCoolDown);
}

}  // namespace QProject
