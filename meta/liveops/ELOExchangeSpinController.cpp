/*
 * Changes the crystals of a spin and announces it; without a spin it only logs a warning.
 */
#include "meta/liveops/ELOExchangeSpinController.h"

#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "engine/base/Log.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

void ELOExchangeSpinController::AddCrystal(const Shared<EventLiveOpsExchangeSpinData>& spin, int count) {
    if (!spin) return log::warning("Cannot find current exchange spin event");
    spin->Crystal += count;
    // Holds the change, not the total, and is set before the event so that listeners find it: 10
    // crystals and a count of -3 leave -3 here.
    TextChangeEff::Pending().eloExchangeSpinCrystal = count;
    QSystem::instance()->changes.ELOExchangeSpinCrystalChange.raise();
}

}  // namespace QProject
