#pragma once

#include <array>

#include "battle/weapons/projectiles/Payload.h"
#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
}  // namespace engine

namespace QProject {

class RovivuBase;
struct BulletDamage;

/// A flame of a flame thrower. Flies from the muzzle towards the aim, hurts what it touches and sets zombies
/// alight. Comes from the pool of effects and goes back there.
class Flame : public Component {
public:
    static constexpr float DAMAGE_PERCENT_ONFIRE = 0.05f;  ///< of a hit, for each harm of the burning
    static constexpr std::array ONFIRE_ANIM_PERCENT = {33, 66, 100};  ///< of the three reactions, summed up
    static int& flameCounter();                                       ///< in the air now

    // Authored.
    float lifeTime = 0;  ///< seconds; on long maps three times as many
    float speed = 0;     ///< whole ways to its goal in a second
    Handle<Material> _burnMat;
    std::string _burnFX;  ///< path of the fire on a zombie
    Color _burningColor, _burnEndColor;

    double damage = 0;  ///< of the present contact
    DamageType damType = DamageType::Normal;
    int kills = 0;

    void Init(const Payload& shot, const Vector3& des);
    void AddKill() { ++kills; }  ///< it has killed a zombie

    void enabled() override { ++flameCounter(); }
    void disabled() override { --flameCounter(); }
    void frame() override;
    void triggerEntered(Collider& other) override;
    void contactBegan(const Contact& contact) override;

private:
    void HitRovivu(const Handle<RovivuBase>& zombie, const Collider& touched);
    bool MeetsHead(const RovivuBase& zombie) const;
    /// Answers whether it still counts as a head shot.
    bool Hurt(const Handle<RovivuBase>& zombie, const Collider& touched, bool isHeadshot);
    void HurtUnprotected(const Handle<RovivuBase>& zombie);
    void ShowBlocked(const Handle<RovivuBase>& zombie, const Collider& touched);
    void ShowBurning(const Handle<RovivuBase>& zombie);
    BulletDamage PlainHit() const;
    /// `reaction` is one of the three of a burning zombie.
    void FireHit(RovivuBase& zombie, int reaction, const Vector3& dir);

    Payload payload;
    Vector3 fromPoint, toPoint, direction;  ///< the last one is as long as the way
    float currentTime = 0;                  ///< seconds left
    int hitcounter = 0, maxHitLimit = 1;    ///< contacts: used, of so many
    bool countHit = false;                  ///< the gun has been told of a hit
};

}  // namespace QProject
