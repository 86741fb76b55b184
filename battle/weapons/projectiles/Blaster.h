#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class SoundSource;
}

namespace QProject {

enum class eBlasterDmgState : std::int32_t { Normal = 0, xDmg = 1 };

/// A bolt of the blaster on its way. It hurts as many zombies as the gun can pierce; a strong one bursts at
/// each of them.
class Blaster : public Component {
public:
    double damage = 0;  ///< to the zombie that it has just met
    DamageType damType = DamageType::Normal;
    eBlasterDmgState currentDmgState = eBlasterDmgState::Normal;  ///< of the shot that sent it
    RovivuPart hitPart = RovivuPart::None;                        ///< that it has met
    int kills = 0;

    // Authored.
    float lifeTime = 1;                             ///< seconds in flight
    float speedNormal = 60, speedBurst = 40;        ///< metres per second
    List<Handle<SceneObject>> fxs;                  ///< its looks, by state
    Handle<Collider> normalCollider, xDmgCollider;  ///< triggers, by state
    Handle<SoundSource> audio;                      ///< of a strong bolt

    struct Course {
        Vector3 des, dir;  ///< where it goes, and which way the shot went
        eBlasterDmgState dmgState = eBlasterDmgState::Normal;
        RovivuPart hitPart = RovivuPart::None;
        int penetrateLimit = 1;
    };
    void Init(const Payload& shot, const Course& way);
    void AddKill() { ++kills; }
    /// Marks a place for a moment, for whoever looks for a fault.
    static void DebugPos(const Vector3& position);
    const Handle<GunController>& gun() const { return payload.gun; }

    void step() override;
    void triggerEntered(Collider& other) override;
    void triggerStayed(Collider& other) override;

private:
    bool IsStrong() const { return currentDmgState == eBlasterDmgState::xDmg; }
    void BreakWindow() const;
    void Roar();
    void HitZombie(const Handle<RovivuBase>& zombie, const Vector3& contact);
    void ShowImpact(const Vector3& place) const;

    Payload payload;
    Course course;
    int countPenetrate = 0;  ///< zombies hit so far
    float currentTime = 0;   ///< in flight
    bool isOver = false;     ///< it goes back to its pool with the next step
    float lastImpact = 0;    ///< on scenery
};

}  // namespace QProject
