#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "zombies/HittableObject.h"

namespace QProject {

class RovivuNormalNew;
enum class EquipmentState : std::int32_t;
struct BulletHit;
struct Shot;

/// All that a zombie of the second generation wears and carries.
class RovivuEquipmentNew : public Component {
public:
    Handle<RovivuNormalNew> rovivuNormalNew;  ///< who wears it

    /// A skill or explosion hits all pieces; `bias` is above 0 for blasts that they soften.
    void BehitSkill(double /*damage*/, bool /*powerFirstBullet*/, float /*bias*/) {
        UNBUILT("RovivuEquipmentNew.BehitSkill");
    }
    float TotalDamageRatio() const {  ///< sum over the living pieces
        UNBUILT("RovivuEquipmentNew.TotalDamageRatio");
        return 0;
    }

    /// Puts on what the zombie's row lists.
    void Init(const Handle<RovivuNormalNew>& /*zombie*/) { UNBUILT("RovivuEquipmentNew.Init"); }
    void ForcedDestroy() { UNBUILT("RovivuEquipmentNew.ForcedDestroy"); }

    /// The set of animations that the pieces left ask for.
    EquipmentState GetOverrideEquipmentState() const {
        UNBUILT("RovivuEquipmentNew.GetOverrideEquipmentState");
        return {};
    }
    float GetAttackRangeBonus() const { return None("GetAttackRangeBonus"); }
    float GetMoveSpeedBonus() const { return None("GetMoveSpeedBonus"); }
    float GetAttackSpeedBonus() const { return None("GetAttackSpeedBonus"); }  ///< milliseconds
    double GetAttackDamageBonus() const { return None("GetAttackDamageBonus"); }
    bool GetRunningInactiveHit() const { return None("GetRunningInactiveHit") > 0; }  ///< runs on when hit
    bool IsNeedAiming() const { return None("IsNeedAiming") > 0; }
    bool IsNeedDrink() const { return None("IsNeedDrink") > 0; }
    bool IsAttackLoop() const { return None("IsAttackLoop") > 0; }

    void UpdateAttack(float /*normalizedTime*/) { UNBUILT("RovivuEquipmentNew.UpdateAttack"); }
    void AttackDone(const Handle<SceneObject>& /*target*/) { UNBUILT("RovivuEquipmentNew.AttackDone"); }
    void BeginAttackLoop() { UNBUILT("RovivuEquipmentNew.BeginAttackLoop"); }
    void EndAttackLoop() { UNBUILT("RovivuEquipmentNew.EndAttackLoop"); }
    void ForcedBehitItemLeftKnife(double /*damage*/) {
        UNBUILT("RovivuEquipmentNew.ForcedBehitItemLeftKnife");
    }
    void ForcedBehitItemRightKnife(double /*damage*/) {
        UNBUILT("RovivuEquipmentNew.ForcedBehitItemRightKnife");
    }
    void ForcedDropItemLeftHand() { UNBUILT("RovivuEquipmentNew.ForcedDropItemLeftHand"); }
    void ForcedDropItemRightHand() { UNBUILT("RovivuEquipmentNew.ForcedDropItemRightHand"); }
    void ForcedDropItems() { UNBUILT("RovivuEquipmentNew.ForcedDropItems"); }

private:
    static float None(const char* operation) {
        UNBUILT(std::string("RovivuEquipmentNew.") + operation);
        return 0;
    }
};

/// One piece of that.
class EquipmentNew : public HittableObject {
public:
    Handle<RovivuEquipmentNew> rovivuEquipmentNew;

    void BeHit() override {}
    void BeHit(double /*damage*/, bool /*powerFirstBullet*/) { UNBUILT("EquipmentNew.BeHit"); }
    void Behit(const Shot& /*shot*/, const BulletHit& /*hit*/, float /*trailSize*/) {
        UNBUILT("EquipmentNew.Behit");
    }

    bool IsLive() const {
        UNBUILT("EquipmentNew.IsLive");
        return false;
    }
};

}  // namespace QProject
