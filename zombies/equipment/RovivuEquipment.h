#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "zombies/RovivuTypes.h"
#include "zombies/equipment/EquipmentType.h"

namespace engine {
class Collider;
}

namespace QProject {

class PlayerController;
struct BulletHit;

/// A piece that is worn.
class Equipment : public Component {
public:
    std::uint16_t equipId = 0;
    EquipmentType equipmentType = EquipmentType::None;  ///< as it was put on
    EquipmentType equipType = EquipmentType::None;      ///< of its table row
    double damage = 0;                                  ///< that it adds to the zombie's
    double curHP = 0, totalHp = 0;
    bool isImmortal = false;
    bool parasiteActivated = false, parasiteAlive = true;
    Handle<Collider> rigidCollider;

    /// Adds the hit of a shot that meets the piece.
    virtual bool IsBulletHit(const Vector3& /*fromPoint*/, const Vector3& /*toPoint*/, float /*radius*/,
                             List<BulletHit>& /*bulletHits*/) {
        UNBUILT("Equipment.IsBulletHit");
        return false;
    }
    virtual void PlayAnimation(ShieldAnimation /*anim*/, float /*speed*/) {
        UNBUILT("Equipment.PlayAnimation");
    }
    virtual void ParasiteActivate() { UNBUILT("Equipment.ParasiteActivate"); }  ///< it takes over the body

    virtual void BeHit(double /*hitDamage*/, const Vector3& /*pointHit*/, const Handle<PlayerController>&) {
        UNBUILT("Equipment.BeHit");
    }
    virtual void BeHitForce(const Vector3& /*pointHit*/) { UNBUILT("Equipment.BeHitForce"); }
    virtual void SetupHPParasite() { UNBUILT("Equipment.SetupHPParasite"); }
    virtual void DropAndDeactive(bool /*force*/) { UNBUILT("Equipment.DropAndDeactive"); }
};

/// What a zombie of the first generation wears and carries. The newer ones have `RovivuEquipmentNew`.
class RovivuEquipment : public Component {
public:
    std::uint16_t HatId = 0, ShieldId = 0, EnergyShieldId = 0;
    bool hasHat = false, hasShield = false, hasEnergyShield = false, hasHandWeapon = false,
         hasEventHat = false;
    Handle<SceneObject> Head, RightHand, EnergyShieldAnchor;  ///< authored: where the pieces hang
    Handle<Equipment> HatEquip, ShieldEquip, EnergyShieldEquip, HandWeaponEquip, EventEquip;

    void BeHit(double /*hitDamage*/, EquipType /*slot*/, const Vector3& /*pointHit*/,
               const Handle<PlayerController>&) {
        UNBUILT("RovivuEquipment.BeHit");
    }
    void BehitForce(EquipType /*slot*/, const Vector3& /*pointHit*/) {
        UNBUILT("RovivuEquipment.BehitForce");
    }
    void Remove(const Handle<PlayerController>&, EquipType /*slot*/) { UNBUILT("RovivuEquipment.Remove"); }
};

}  // namespace QProject
