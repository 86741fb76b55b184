/*
 * Fires several particle systems together, by count or by playing them, and skips empty handles.
 */
#include "battle/effects/HitBurst.h"

#include "engine/object/Describe.h"
#include "services/platform/AutoDetectCountry.h"

namespace QProject {

void HitBurst::Emit() {
    if (isBlood && AutoDetectCountry::IsKR()) return;
    for (int i = 0; i < systems.size(); ++i) {
        // With counts {5, 3} and three systems, the third emits 1.
        if (systems[i]) systems[i]->emit(i < counts.size() ? counts[i] : 1);
    }
}

void HitBurst::Play() {
    for (const Handle<ParticleSystem>& system : systems) {
        if (system) system->play();
    }
}

void HitBurst::SetSizeEff(float size) {
    // Sizes of 0 or less fall back to usualSize.
    if (!systems.empty() && systems.first()) systems.first()->size = size > 0 ? size : usualSize;
}

DESCRIBE(HitBurst, EnvHitEff) {
    FIELDS(systems, counts, usualSize, isBlood);
}

}  // namespace QProject
