#pragma once

#include "core/Game.h"
#include "engine/assets/DataAsset.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"

namespace engine {
class SkinnedRenderer;
}

namespace QProject {

class EquipmentNew;
class RovivuNormalNew;
enum class EquipmentState : std::int32_t;
enum class EquipmentTypeNew : std::int32_t;

/// The templates of all pieces.
class Equipment_New_Data : public DataAsset {
public:
    List<Handle<EquipmentNew>> equipmentNews;

    Handle<EquipmentNew> GetEquipmentNewByType(EquipmentTypeNew type) const;
};

/// A part of the body that a piece takes the place of, as skates do with shoes.
struct EquipmentReplaceMesh {
    EquipmentTypeNew equipmentTypeNew{};
    Handle<SkinnedRenderer> skinnedMeshRenderer;
};

/// All that a zombie of the second generation wears and carries. Pieces are made when a life first needs
/// them, and kept for the next. Only those that are still on count for anything.
class RovivuEquipmentNew : public Component {
public:
    List<EquipmentReplaceMesh> equipmentReplaceMeshes;                   ///< authored
    Handle<RovivuNormalNew> rovivuNormalNew;                             ///< who wears it
    OrderedMap<std::uint16_t, Handle<EquipmentNew>> dicCurEquipmentNew;  ///< by their rows

    static std::string_view BoneOf(EquipmentTypeNew type);

    /// Puts on what the zombie's row lists.
    void Init(const Handle<RovivuNormalNew>& zombie);
    void ShowBodyWithout(EquipmentTypeNew type);
    void ForcedDestroy();

    // --- What the pieces do for it ------------------------------------------------------------------------

    EquipmentState GetOverrideEquipmentState() const;  ///< the set of animations that they ask for
    float GetAttackRangeBonus() const;
    float GetMoveSpeedBonus() const;
    float GetAttackSpeedBonus() const;  ///< milliseconds
    double GetAttackDamageBonus() const;
    float GetTotalDamageRatioAllEquipment() const;
    bool GetRunningInactiveHit() const;  ///< it runs on when hit
    bool IsNeedAiming() const;
    bool IsNeedDrink() const;
    bool IsAttackLoop() const;
    bool Equipped(EquipmentTypeNew type) const;

    // --- Its attack, told to all pieces -------------------------------------------------------------------

    virtual void UpdateAttack(float normalizedTime);
    void AttackDone(const Handle<SceneObject>& target);
    void AnimDone();
    void BeginAttackLoop();
    void EndAttackLoop();

    // --- Losing them --------------------------------------------------------------------------------------

    /// A skill hits all pieces. With a bias, as blasts have, they share it with each other and the body.
    void BehitSkill(double damage, bool powerFirstBullet, float hardcodeDamageBias);
    void ForcedBehitItemLeftKnife(double receivedDmg);
    void ForcedBehitItemRightKnife(double receivedDmg);
    void ForcedDropItem(EquipmentTypeNew type);
    void ForcedDropItemLeftHand();
    void ForcedDropItemRightHand();
    void ForcedDropItems();
    void ForcedDropItem();  ///< a piece was forced off: the zombie's animations follow

private:
    Handle<EquipmentNew> MakePiece(std::uint16_t id);
    template <class Call>
    void Each(Call call) const;
    template <class Ask>
    auto Sum(Ask ask) const;
    template <class Ask>
    bool Any(Ask ask) const;
};

}  // namespace QProject
