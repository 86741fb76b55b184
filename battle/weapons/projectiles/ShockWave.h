#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// The wave of a sound gun. It hurts every zombie that it passes, once.
class ShockWave : public Component {
public:
    double damage = 0;  ///< to the zombie that it has just met
    DamageType damType = DamageType::Normal;
    int kills = 0;

    // Authored.
    float lifeTime = 1;  ///< seconds
    float speed = 1;     ///< ways to its goal in a second

    void Init(const Payload& shot, const Vector3& des);
    void AddKill() { ++kills; }

    void frame() override;
    void triggerEntered(Collider& other) override;

private:
    void HitZombie(const Handle<RovivuBase>& zombie);

    Payload payload;
    List<Handle<RovivuBase>> hurt;
    Vector3 move;  ///< from the muzzle to its goal
    float currentTime = 0;
    bool countHit = false;  ///< the gun knows of its first hit
};

}  // namespace QProject
