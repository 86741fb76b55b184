#pragma once

#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"

namespace engine {

/// A value drawn anew for each particle, both ends included.
struct Between {
    float from = 0;
    float to = 0;
    constexpr Between() = default;
    constexpr Between(float value) : from(value), to(value) {}
    constexpr Between(float from, float to) : from(from), to(to) {}
};

/// Where particles start and which way they fly.
enum class EmitterShape : std::uint8_t {
    Point,   ///< all forward
    Cone,    ///< from a disc of `shapeScale.x`, spread by `shapeAngle`
    Sphere,  ///< from anywhere inside, outwards
    Circle,  ///< from a ring in the plane, outwards
    Box,     ///< from anywhere inside, forward
};

/// Particles thrown out at once.
struct Burst {
    float time = 0;
    int count = 10;
};

/// One small picture on its way.
struct Particle {
    Vector3 position;  ///< in the system's own space, or in the world
    Vector3 velocity;
    float age = 0;
    float lifetime = 1;
    float size = 1;
    float rotation = 0;  ///< in radians
    float spin = 0;      ///< radians per second
    Color color;
};

/// Throws out particles. Everything can be changed while it runs and holds for later particles.
///
/// Whether it plays or lives follows from the clock alone, so pools and scripts that wait for it get the same
/// answer without a window, where no particle is moved.
class ParticleSystem : public Renderer {
public:
    // --- Emission -----------------------------------------------------------------------------------------
    float duration = 5;  ///< of one round of emission, in seconds
    bool loops = true;
    bool playsOnEnable = true;  ///< starts afresh at every activation
    bool unscaledTime = false;  ///< goes on while the game is paused
    bool startsFull = false;    ///< begins as if it had run for long: mist, rain, fires
    float startDelay = 0;
    float rate = 10;  ///< particles per second
    List<Burst> bursts;
    int maxCount = 1000;
    EmitterShape shape = EmitterShape::Cone;
    float shapeAngle = 25;  ///< in degrees
    Vector3 shapeScale = Vector3::one();
    Vector3 shapeRotation;  ///< in degrees

    // --- Each particle ------------------------------------------------------------------------------------
    Between lifetime = 5;
    Between speed = 5;
    Between size = 1;
    Between rotation = 0;  ///< in radians
    Between spin = 0;      ///< radians per second
    Color color = Color::white();
    Color color2 = Color::white();  ///< each particle gets one between the two
    bool inWorld = false;           ///< stays where it is when the object moves on

    // --- On its way ---------------------------------------------------------------------------------------
    float gravity = 0;  ///< share of the earth's
    float drag = 0;     ///< share of the speed lost per second
    Vector3 wind;       ///< pulls along, in units per second and second
    Gradient colorOverLife;
    Curve sizeOverLife;    ///< none: the size stays
    float stretch = 0;     ///< length along the flight for each unit of speed; 0: a plain square
    int sheetColumns = 1;  ///< pictures side by side in the texture, played once over the lifetime
    int sheetRows = 1;

    // --- Control; children that hang below are meant too, unless said otherwise ---------------------------
    void play(bool withChildren = true);          ///< nothing while emission runs; living particles stay
    void stop(bool withChildren = true);          ///< ends emission; living particles fade
    void clear(bool withChildren = true);         ///< removes all particles at once
    void emit(int count);                         ///< at once, from its present place; this system alone
    void emitOne(Particle particle);              ///< just this one, given in the system's own space
    void setVelocities(const Vector3& velocity);  ///< of all that live

    bool isPlaying() const;  ///< emission runs, or particles of its last emission live
    bool isEmitting() const { return emits_; }
    bool isAlive(bool withChildren = true) const;
    float time() const { return time_; }  ///< in the present round

    const std::vector<Particle>& particles() const { return particles_; }

    void enabled() override;
    void disabled() override;

    // What clips and messages call by the names above.
    void playAll() { play(); }
    void stopAll() { stop(); }
    void clearAll() { clear(); }

private:
    friend class Drawing;
    void advance(float seconds, bool isSeen);
    void emitDue(float from, float to, bool isSeen);
    void add(int count, bool isSeen);
    void keep(Particle particle);
    void move(float seconds);

    std::vector<Particle> particles_;
    bool emits_ = false;
    float time_ = 0;      ///< since the round began, the delay before it negative
    float waiting_ = 0;   ///< share of a particle that the rate has not yet filled
    float aliveFor_ = 0;  ///< seconds until the last particle thrown out has ended
};

/// Plays, stops or clears every system below an object, the object's own included. Harmless without any.
void playParticles(Handle<SceneObject> object);
void stopParticles(Handle<SceneObject> object);
void clearParticles(Handle<SceneObject> object);

}  // namespace engine
