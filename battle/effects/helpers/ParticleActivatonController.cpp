/*
 * Active() switches a system's object on and puts it on the watch list of the first controller in
 * the world; late() goes through that list about once a second and switches off what has ended.
 */
#include "battle/effects/helpers/ParticleActivatonController.h"

#include "core/TimeScaleManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void ParticleActivatonController::Active(const Handle<ParticleSystem>& sys) {
    sys->object().setActive(true);
    if (const auto controller = world().first<ParticleActivatonController>())
        controller->particleSystem.add(sys);
}

bool ParticleActivatonController::IsAlive(const ParticleSystem& sys) {
    return sys.isAlive(false);
}

void ParticleActivatonController::late() {
    countTime += TimeScaleManager::ScaleDeltaTime();
    if (countTime < 1) return;
    countTime = 0;
    particleSystem.removeWhere([](const Handle<ParticleSystem>& sys) {
        if (sys && !IsAlive(*sys)) sys->object().setActive(false);
        // An entry leaves the list when its system is gone or its object is off, whoever switched
        // it off.
        return !sys || !sys->object().isActive();
    });
}

DESCRIBE(ParticleActivatonController, Component) {}

}  // namespace QProject
