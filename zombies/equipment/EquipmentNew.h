#pragma once

#include "ui/dialogs/IShowDmgTarget.h"
#include "zombies/HittableObject.h"
#include "zombies/equipment/RovivuEquipmentNew.h"

namespace engine {
class Body;
class Renderer;
}  // namespace engine

namespace QProject {

class GunController;
struct BulletHit;
struct EquipmentItemNew;
struct Shot;

/// One piece that a zombie of the second generation wears or carries. It has hit points of its own; without
/// them it falls off, lies for a while, dissolves, and waits on its bone for the zombie's next life.
class EquipmentNew : public HittableObject, public IShowDmgTarget {
public:
    enum class MyState : std::int32_t { None = 0, Live = 1, Dead = 2, Despawn = 3 };

    // Authored.
    EquipmentTypeNew equipmentTypeNew{};
    Handle<Body> myRigidbody;
    Handle<SkinnedRenderer> skinnedMeshRenderer;  ///< of one that bends with the body
    float timedissolve = 1;                       ///< seconds

    Handle<RovivuEquipmentNew> rovivuEquipmentNew;
    Shared<EquipmentItemNew> equipmentItemNew;
    MyState CurState = MyState::None;
    double CurHP = 0, MaxHP = 0;
    bool IsImmortal = false;

    virtual void Init(std::uint16_t equipmentId, const Handle<RovivuEquipmentNew>& holder);
    void PutAway();  ///< at once, out of sight
    void frame() override;

    // --- What it does for its zombie while it is on -------------------------------------------------------

    bool IsLive() const { return CurState == MyState::Live; }
    bool IsLive(EquipmentTypeNew type) const { return IsLive() && equipmentTypeNew == type; }
    EquipmentState GetOverrideEquipmentState() const;
    float GetAttackRangeBonus() const;
    float GetMoveSpeedBonus() const;
    float GetAttackSpeedBonus() const;
    double GetAttackDamageBonus() const;
    float GetDamageRatio() const;  ///< its share of a blast
    bool GetRunningInactiveHit() const;
    virtual bool IsNeedAiming() const;
    virtual bool IsNeedDrink() const;
    bool IsAttackLoop() const;

    // The attack of its zombie; weapons show it.
    virtual void UpdateAttack(float /*normalizedTime*/) {}
    virtual void AttackDone(const Handle<SceneObject>& /*target*/) {}
    virtual void AnimDone() {}
    virtual void BeginAttackLoop() {}
    virtual void EndAttackLoop() {}

    // --- Hits ---------------------------------------------------------------------------------------------

    void BeHit() override;
    void BeHit(double damage, bool powerFirstBullet);
    void Behit(const Shot& shot, const BulletHit& hit, float trailSize);  ///< by a bullet
    void ForcedBeHit(double damage);                                      ///< also when it is immortal
    void ForcedDropItem();
    void Dead();
    void CreateArrow(const Handle<GunController>& gun, const Handle<SceneObject>& arrow,
                     const BulletHit& hit);

    bool BigTarget() const override { return false; }
    double TotalHP() const override { return MaxHP; }
    double CurTotalHP() const override { return CurHP; }
    double OldCurTotalHP() const override { return MaxHP; }
    Handle<SceneObject> ShowDmgTrans() const override { return object(); }
    float ScaleRate() const override { return 1; }

private:
    Handle<RovivuNormalNew> Wearer() const;
    void ResetParent();
    void SetShader();
    void SetMyState(MyState state);
    void SetDissolve(float value);  ///< 1: all of it can be seen
    void SetMatProperty(std::string_view name, float value);
    void ShowHP();
    Vector3 FallDirection() const;

    float counter = 0;  ///< seconds left in its state
    List<Handle<Renderer>> _meshes;
    int hitBulletCount = 0;  ///< trails drawn to it in this frame
};

}  // namespace QProject
