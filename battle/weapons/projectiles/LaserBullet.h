#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "engine/object/Component.h"

namespace engine {
class TrailRenderer;
}

namespace QProject {

/// A bolt of the laser with many rays. Where it touches something, a short ray finds what it hits.
class LaserBullet : public Component {
public:
    // Authored.
    float speed = 40;         ///< metres per second
    float destroyAnyway = 1;  ///< seconds
    Handle<TrailRenderer> trail;

    void Init(const Payload& shot);

    void step() override;
    void triggerEntered(Collider& other) override;

private:
    bool ResolveRay();

    Payload payload;
    float exitTime = 0;  ///< scaled time
    bool isOver = false;
};

}  // namespace QProject
