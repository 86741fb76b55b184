#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "zombies/RovivuTypes.h"
#include "zombies/equipment/EquipmentType.h"

namespace engine {
class Animator;
class ClipPlayer;
class Collider;
}  // namespace engine

namespace QProject {

class FastCollider;
class PlayerController;
class RovivuBase;
struct BulletHit;

enum class EquipmentGeneralType : std::int32_t { Other = 0, Hat = 1, Shield = 2 };

/// A piece that a zombie of the first generation wears. It takes hits until it breaks, flies off, and is gone
/// a moment later.
class Equipment : public Component {
public:
    std::uint16_t equipId = 0;
    EquipmentType equipmentType = EquipmentType::None;  ///< as it was put on
    EquipmentType equipType = EquipmentType::None;      ///< of its table row
    // What it adds to the zombie's; the speeds are authored.
    double damage = 0;
    int attackSpeed = 0, moveSpeed = 0;
    double curHP = 0, totalHp = 0;
    bool isImmortal = false;  ///< stops every shot, with sparks
    bool parasiteActivated = false, parasiteAlive = true;
    Handle<Collider> rigidCollider;  ///< authored; off while it is worn
    Event<Handle<SceneObject>> OnDestroyed;

    void Init(std::uint16_t id, EquipmentType kind, double biasHealth);
    EquipmentGeneralType _generalType() const;

    /// Adds the hit of a shot that meets the piece.
    virtual bool IsBulletHit(const Vector3& /*fromPoint*/, const Vector3& /*toPoint*/, float /*radius*/,
                             List<BulletHit>& /*bulletHits*/) {
        return false;
    }
    virtual void BeHit(double hitDamage, const Vector3& pointHit, const Handle<PlayerController>& player);
    virtual void BeHitForce(const Vector3& pointHit) { BeHit(curHP, pointHit, nullptr); }
    void Destroy() { BeHit(curHP, {}, nullptr); }
    virtual void OnBeHit();  ///< it has broken off
    virtual void DropAndDeactive(bool force);
    Routine WaitForDestroyed(float delay);
    Routine WaitForDeactive(float delay);

    virtual void PlayShieldAnimation(ShieldAnimation /*anim*/, float /*speed*/) {}
    virtual void ParasiteActivate() {}  ///< it takes over the body
    virtual void ParasiteDeactivate() {}
    virtual void PlayParasiteActivateAnimation(int /*activationType*/) {}
    virtual void ParasiteDoneActivate() {}
    virtual void SetupHPParasite(const RovivuBase& zombie);

protected:
    void SetSolid(bool isSolid);
    void Fly(const Vector3& velocity);

private:
    bool IsParasite() const { return equipmentType == EquipmentType::Parasite; }
    Vector3 AwayFromPlayer() const;
    double WithTech(double hitDamage, const Handle<PlayerController>& player) const;
    void BurstAsParasite();

    bool isBroken_ = false;
};

/// A shield, with clips and hit capsules of its own.
class ShieldEquipment : public Equipment {
public:
    Handle<ClipPlayer> animation;  ///< authored, as are the capsules
    List<Handle<FastCollider>> fastColliders;

    bool IsBulletHit(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                     List<BulletHit>& bulletHits) override;
    void BeHit(double hitDamage, const Vector3& pointHit, const Handle<PlayerController>& player) override;
    void OnBeHit() override;
    void PlayShieldAnimation(ShieldAnimation anim, float speed) override;
};

/// Rides on a head, and raises the body once more when that has died.
class ParasiteEquipment : public Equipment {
public:
    static constexpr const char* animParam_isActivated = "isActivated";
    Handle<Animator> animatorController;  ///< authored, as is the place of its effect
    Handle<SceneObject> effPos;

    void started() override;
    void ParasiteActivate() override;
    void PlayParasiteActivateAnimation(int activationType) override;
    void ParasiteDoneActivate() override { parasiteActivated = false; }
    void DropAndDeactive(bool force) override;

private:
    Routine Awaken();
    RoutineHandle IEParasiteActivate;
};

}  // namespace QProject
