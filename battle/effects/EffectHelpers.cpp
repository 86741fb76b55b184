/*
 * Small components that spin an object, copy a second effect after a delay, or replay particles at
 * random intervals, with waits and turns drawn from the shared random stream.
 */
#include "battle/effects/EffectHelpers.h"

#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void MyRotation::started() {
    // Half of the copies on average spin the other way about all three axes.
    if (sharedRandom().below(2) == 0) rot = -rot;
}

void MyRotation::frame() {
    object().turn(rot * TimeScaleManager::ScaleDeltaTime());
}

void playEF::started() {
    if (RandomPlay) DelayPlay = sharedRandom().range(RandomFrom, RandlomTo);
    start(Play());
}

Routine playEF::Play() {
    co_await seconds(DelayPlay);
    // The place is read after the wait, so the copy appears where the object is by then.
    if (Effect) world().copy(Effect, object().position(), object().rotation(), &object());
}

void PlayParticle::DrawDelay() {
    delay = sharedRandom().range(delayFrom, delayTo);
}

void PlayParticle::frame() {
    delay -= TimeScaleManager::ScaleDeltaTime();
    if (delay > 0) return;
    // Drawn before the particles are looked up, so an object without them also waits a full delay
    // before it tries again.
    DrawDelay();
    if (const auto particles = object().component<ParticleSystem>()) {
        // Stopping first lets a system that is still playing start over.
        particles->stop();
        particles->play();
    }
}

DESCRIBE(MyRotation, Component) {
    FIELDS(rot);
}
DESCRIBE(playEF, Component) {
    FIELDS(Effect, DelayPlay, RandomPlay, RandomFrom, RandlomTo);
}
DESCRIBE(PlayParticle, Component) {
    FIELDS(delayFrom, delayTo);
}

}  // namespace QProject
