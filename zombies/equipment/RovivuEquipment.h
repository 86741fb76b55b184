#pragma once

#include <functional>

#include "zombies/equipment/Equipment.h"

namespace engine {
class Material;
class Mesh;
}  // namespace engine

namespace QProject {

/// What a zombie of the first generation wears and carries. The newer ones have `RovivuEquipmentNew`.
///
/// Its template names the pieces by their rows in the table of equipment; each life begins with new ones.
class RovivuEquipment : public Component {
public:
    /// How the running event dresses its items, by their ids; the session keeps it.
    struct EventLooks {
        OrderedMap<std::uint16_t, Handle<Mesh>> rovivuEventEquipMesh;
        OrderedMap<std::uint16_t, Handle<Material>> rovivuEventEquipMaterial;
    };

    // Authored.
    Handle<SceneObject> Head, RightHand, EnergyShieldAnchor;  ///< where the pieces hang
    Handle<RovivuBase> rovivuRoot;
    std::uint16_t HatId = 0, ShieldId = 0, EnergyShieldId = 0, HandWeaponId = 0;
    std::uint16_t EventEquiptType = 0, EventEquiptID = 0;

    bool hasHat = false, hasShield = false, hasEnergyShield = false, hasHandWeapon = false,
         hasEventHat = false;
    Handle<Equipment> HatEquip, ShieldEquip, EnergyShieldEquip, HandWeaponEquip, EventEquip;
    std::function<void(EquipType)> OnEquipDestroy;

    Handle<SceneObject> HatObject() const { return ObjectOf(HatEquip); }
    Handle<SceneObject> ShieldObject() const { return ObjectOf(ShieldEquip); }
    Handle<SceneObject> EnergyShieldObject() const { return ObjectOf(EnergyShieldEquip); }
    Handle<SceneObject> HandWeaponObject() const { return ObjectOf(HandWeaponEquip); }
    Handle<SceneObject> EventEquiptObject() const { return ObjectOf(EventEquip); }

    // --- Putting on ---------------------------------------------------------------------------------------

    void PutOnAuthored(double biasHealth);  ///< all that the template names, for a new life
    void ShowAuthored();                    ///< the same for a picture: nobody is the stronger for it
    /// Takes off what is left, and puts on shield, weapon and event item; of the other two it keeps the ids.
    void InitEquipment(std::uint16_t hatId, std::uint16_t shieldId, std::uint16_t energyShieldId,
                       std::uint16_t handWeaponId, std::uint16_t eventId, std::uint16_t eventType,
                       double biasHealth, std::function<void(EquipType)> onDestroy);
    void EquipHat(std::uint16_t id, double biasHealth);
    void EquipShield(std::uint16_t id, double biasHealth);
    void EquipHandWeapon(std::uint16_t id, double biasHealth);
    void EquipEnergyShield(std::uint16_t id, double biasHealth);
    void EquipEventHat(std::uint16_t id, std::uint16_t /*type*/) { EquipEventItem(id, Head); }
    void EquipEventHandEquip(std::uint16_t id, std::uint16_t /*type*/) { EquipEventItem(id, RightHand); }
    static Handle<SceneObject> LoadEquipObject(std::uint16_t id, EquipmentType& kind);  ///< its template

    // --- While it is worn ---------------------------------------------------------------------------------

    void BeHit(double hitDamage, EquipType slot, const Vector3& pointHit,
               const Handle<PlayerController>& player);
    void BehitForce(EquipType slot, const Vector3& pointHit);  ///< knocks the piece off
    void Remove(const Handle<PlayerController>& player, EquipType slot);
    void ActivatedParasite() { hasHat = false; }  ///< it shields the head no longer
    void PlayShieldAnimation(ShieldAnimation anim, float speed);
    void ActiveEventEquip(bool show);
    void ActiveEventHat(bool show) { ShowEventItem(Head, show); }
    void ActiveEventHandEquip(bool show) { ShowEventItem(RightHand, show); }

    // A piece has broken.
    void DestroyHat(Handle<SceneObject> piece);
    void DestroyShield(Handle<SceneObject> piece);
    void DestroyEnergyShield(Handle<SceneObject> piece);
    void DestroyHandWeapon(Handle<SceneObject> piece);
    void DestroyEventHat(Handle<SceneObject> piece);

private:
    using BreakHandler = void (RovivuEquipment::*)(Handle<SceneObject>);

    static Handle<SceneObject> ObjectOf(const Handle<Equipment>& piece);
    Handle<Equipment> PieceIn(EquipType slot) const;
    static Handle<Equipment> Hang(std::uint16_t id, const Handle<SceneObject>& anchor, EquipmentType& kind);
    Handle<Equipment> Wear(std::uint16_t id, const Handle<SceneObject>& anchor, double biasHealth,
                           BreakHandler onBreak, const Vector3& turn = {});
    void EquipEventItem(std::uint16_t id, const Handle<SceneObject>& anchor);
    void ShowEventItem(const Handle<SceneObject>& anchor, bool show);
    void AddBonuses(const Equipment& piece, int sign);
    void Release(Handle<Equipment>& piece, bool& isWorn);
    void Report(EquipType slot);
    void WalkOn();
};

}  // namespace QProject
