/*
 * Emits particles, moves them and drops them when their life is over. Calls such as play() and
 * stop() set the state, and advance() carries it through time: it moves what exists, asks
 * emitDue() what is due, and that goes through add(), which shapes the particles, to keep(), which
 * stores them. While unseen, a system makes and moves no particles, but aliveFor_ still counts
 * down the longest life they could have, so isPlaying() does not depend on them. Stored places are
 * in the world or in the object's own space, depending on inWorld.
 */
#include "engine/drawing/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"

namespace engine {

namespace {

/// In files one number, or both ends as an array.
class BetweenType final : public ValueType {
public:
    std::string describe() const override { return "number or pair of numbers"; }
    void readJson(void* value, const Json& json, ReadContext*) const override {
        Between& between = *static_cast<Between*>(value);
        // A single number fills both ends, so 5 reads as 5 to 5 and is written back as a pair.
        const bool isPair = json.isArray() && json.size() == 2;
        if (!(isPair ? json[0] : json).read(between.from) || !(isPair ? json[1] : json).read(between.to)) {
            throw FormatError(json.asJson() + " is no " + describe());
        }
    }
    Json writeJson(const void* value) const override {
        const Between& between = *static_cast<const Between*>(value);
        return Json::array().add(between.from).add(between.to);
    }
    void copy(void* to, const void* from) const override { detail::copyAs<Between>(to, from); }
    std::string text(const void* value) const override { return writeJson(value).write(); }
};

}  // namespace

template <>
const ValueType& valueTypeOf<Between>() {
    static const BetweenType type;
    return type;
}

DESCRIBE_ENUM(EmitterShape, Point, Cone, Sphere, Circle, Box);
DESCRIBE(Burst) {
    FIELDS(time, count);
}

DESCRIBE(ParticleSystem, Renderer) {
    FIELDS(duration, loops, playsOnEnable, unscaledTime, startsFull, startDelay, rate, bursts, maxCount);
    FIELDS(shape, shapeAngle, shapeScale, shapeRotation);
    FIELDS(lifetime, speed, size, rotation, spin, color, color2, inWorld);
    FIELDS(gravity, drag, wind, colorOverLife, sizeOverLife, stretch, sheetColumns, sheetRows);
    OPERATIONS(emit);
    operation("play", &Self::playAll);
    operation("stop", &Self::stopAll);
    operation("clear", &Self::clearAll);
}

namespace {

// Visits the object itself before what is under it, so a call with children reaches the caller's
// own system too.
template <class Call>
void forEachBelow(SceneObject& object, Call&& call) {
    for (Component* component : object.componentPointers()) {
        if (auto* system = dynamic_cast<ParticleSystem*>(component)) call(*system);
    }
    for (SceneObject* child : object.childPointers()) forEachBelow(*child, call);
}

/// Effects among widgets are flat and drawn with their screen, not with the scene.
bool isOnScreen(const SceneObject& object) {
    const SceneObject* place = &object;
    while (place && !place->box()) place = place->parentPointer();
    return place != nullptr;
}

float pick(const Between& between) {
    return mix(between.from, between.to, drawing().random().unit());
}

}  // namespace

// --- Control ----------------------------------------------------------------------------------------------

void ParticleSystem::play(bool withChildren) {
    if (withChildren) return forEachBelow(object(), [](ParticleSystem& system) { system.play(false); });
    // A system that already emits keeps its time; calling play() again does not restart it.
    if (emits_ || !isActiveAndEnabled()) return;
    emits_ = true;
    // Time below zero is the delay: emitDue() throws nothing out until it has passed 0.
    time_ = -startDelay;
    waiting_ = 0;
    if (!startsFull || !loops) return;
    constexpr float kStep = 0.25f, kLongest = 60;
    const float lead = std::min(std::max(lifetime.from, lifetime.to), kLongest);
    // Lives one lifetime ahead in quarter seconds, so that the particles already differ in age: a
    // lifetime of 2 takes 8 steps.
    for (float past = 0; past < lead; past += kStep) advance(kStep, drawing().movesParticles());
}

void ParticleSystem::stop(bool withChildren) {
    if (withChildren) return forEachBelow(object(), [](ParticleSystem& system) { system.stop(false); });
    // Particles already out live on; clear() is what removes them, and it does not end the
    // emission.
    emits_ = false;
}

void ParticleSystem::clear(bool withChildren) {
    if (withChildren) return forEachBelow(object(), [](ParticleSystem& system) { system.clear(false); });
    particles_.clear();
    aliveFor_ = 0;
}

void ParticleSystem::emit(int count) {
    // Needs no play() first, because advance() moves particles before it asks whether the system
    // emits.
    if (count <= 0 || !isActiveAndEnabled()) return;
    add(count, drawing().movesParticles());
}

void ParticleSystem::emitOne(Particle particle) {
    if (!isActiveAndEnabled()) return;
    aliveFor_ = std::max(aliveFor_, particle.lifetime);
    if (drawing().movesParticles() && int(particles_.size()) < maxCount) keep(particle);
}

void ParticleSystem::setVelocities(const Vector3& velocity) {
    // Taken in the space the particles are kept in: the world with inWorld, otherwise the object's
    // own.
    for (Particle& particle : particles_) particle.velocity = velocity;
}

bool ParticleSystem::isPlaying() const {
    return emits_ || aliveFor_ > 0;
}

bool ParticleSystem::isAlive(bool withChildren) const {
    if (!withChildren) return isPlaying();
    bool anyone = false;
    forEachBelow(object(), [&](ParticleSystem& system) { anyone = anyone || system.isPlaying(); });
    return anyone;
}

void ParticleSystem::enabled() {
    // Systems among widgets skip the renderer's part but are still listed with the other particle
    // systems below.
    if (!isOnScreen(object())) Renderer::enabled();
    drawing().particles().add(*this);
    if (playsOnEnable) play(false);
}

void ParticleSystem::disabled() {
    // Without this, emits_ would stay true and play() would return early at the next enabling.
    stop(false);
    clear(false);
    drawing().particles().remove(*this);
    Renderer::disabled();
}

void playParticles(Handle<SceneObject> object) {
    if (object) forEachBelow(*object, [](ParticleSystem& system) { system.play(false); });
}
void stopParticles(Handle<SceneObject> object) {
    if (object) forEachBelow(*object, [](ParticleSystem& system) { system.stop(false); });
}
void clearParticles(Handle<SceneObject> object) {
    if (object) forEachBelow(*object, [](ParticleSystem& system) { system.clear(false); });
}

// --- Life -------------------------------------------------------------------------------------------------

void ParticleSystem::advance(float seconds, bool isSeen) {
    if (seconds <= 0) return;
    aliveFor_ = std::max(0.0f, aliveFor_ - seconds);
    // Comes before the emission, so new particles stay at age 0 and in their starting place until
    // the next call.
    if (isSeen) move(seconds);
    if (!emits_) return;

    constexpr float kShortestRound = 0.05f;
    // Keeps a duration of 0 from making the loop below endless.
    const float round = std::max(duration, kShortestRound);
    float from = time_;
    time_ += seconds;
    // Handles the rounds that end within this step. With a round of 1, time 0.9 and a step of 0.3,
    // it emits from 0.9 to 1, and the call after the loop covers 0 to 0.2.
    for (; loops && time_ >= round; time_ -= round) {
        emitDue(from, round, isSeen);
        from = 0;
    }
    emitDue(from, std::min(time_, round), isSeen);
    if (!loops && time_ >= round) emits_ = false;
}

/// What the rate and the bursts throw out from one moment of a round until just before another.
void ParticleSystem::emitDue(float from, float to, bool isSeen) {
    if (to <= 0) return;  // still in the delay
    // The fraction is carried over: at rate 10 a step of 0.25 is worth 2.5, so 2 come out now and
    // 3 at the next such step.
    waiting_ += std::max(rate, 0.0f) * (to - std::max(from, 0.0f));
    int due = int(waiting_);
    waiting_ -= float(due);
    for (const Burst& burst : bursts) {
        // The end is left out, so a burst on the border of two steps fires once, and one at or
        // past the end of the round does not fire.
        if (burst.time >= from && burst.time < to) due += burst.count;
    }
    if (due > 0) add(due, isSeen);
}

void ParticleSystem::add(int count, bool isSeen) {
    aliveFor_ = std::max(aliveFor_, std::max(lifetime.from, lifetime.to));
    if (!isSeen) return;
    Random& random = drawing().random();
    const Quaternion turn = Quaternion::euler(shapeRotation);
    // What goes beyond maxCount is dropped, not put off.
    for (int i = 0; i < count && int(particles_.size()) < maxCount; ++i) {
        Particle particle;
        Vector3 direction = Vector3::forward();
        switch (shape) {
            case EmitterShape::Point:
                break;
            case EmitterShape::Cone: {
                const Vector2 place = random.insideUnitCircle();
                // The lean grows away from the middle: at shapeAngle 45 a place 0.5 out leans
                // about 27 degrees and one at the rim 45. The limit of 89 keeps the tangent from
                // running off to infinity.
                const float slope = std::tan(std::min(shapeAngle, 89.0f) * kRadiansPerDegree);
                particle.position = {place.x * 0.5f, place.y * 0.5f, 0};
                direction = Vector3{place.x * slope, place.y * slope, 1}.normalized();
                break;
            }
            case EmitterShape::Sphere:
                particle.position = random.insideUnitSphere();
                direction = particle.position.normalized();
                break;
            case EmitterShape::Circle: {
                const float angle = random.unit() * 2 * kPi;
                particle.position = direction = {std::cos(angle), std::sin(angle), 0};
                break;
            }
            case EmitterShape::Box:
                particle.position = {random.unit() - 0.5f, random.unit() - 0.5f, random.unit() - 0.5f};
                break;
        }
        particle.position = turn * scaled(particle.position, shapeScale);
        particle.velocity = turn * direction * pick(speed);
        particle.lifetime = pick(lifetime);
        particle.size = pick(size);
        particle.rotation = pick(rotation);
        particle.spin = pick(spin);
        particle.color = mix(color, color2, random.unit());
        keep(particle);
    }
}

void ParticleSystem::keep(Particle particle) {
    // Turned into world space just once, so later moves of the object leave the particle behind.
    // The size is a single number and follows the largest axis: scale (1, 2, 1) doubles it.
    if (inWorld) {
        const Vector3 scale = object().worldScale();
        particle.position = object().toWorld(particle.position);
        particle.velocity = object().directionToWorld(scaled(particle.velocity, scale));
        particle.size *= std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
    }
    particles_.push_back(particle);
}

void ParticleSystem::move(float seconds) {
    constexpr float kEarthPull = 9.81f;
    Vector3 pull = wind + Vector3::down() * (kEarthPull * gravity);
    // Gravity and wind are given in world directions; without this turn, a tilted object would
    // tilt the fall of its particles.
    if (!inWorld) pull = object().directionToLocal(pull);
    // Drag 2 over 0.25 seconds keeps half the velocity. The floor of 0 stops a long step from
    // reversing it.
    const float kept = std::max(0.0f, 1 - drag * seconds);
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + pull * seconds;
        particle.position += particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

}  // namespace engine
