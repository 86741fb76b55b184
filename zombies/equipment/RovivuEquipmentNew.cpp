/*
 * Keeps a zombie's pieces in a map by equipment id and speaks for them as a group. Init puts away
 * the pieces of the last life, then takes those named by the zombie's row from the map or has
 * MakePiece copy them from a data asset. After that, questions about bonuses and states go through
 * Sum and Any, and attack events and damage through Each, so the zombie needn't know which pieces
 * it has. Pieces stay in the map between lives, so being in it doesn't mean being worn.
 */
#include "zombies/equipment/RovivuEquipmentNew.h"

#include <algorithm>
#include <functional>

#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

namespace {

/// Where a kind of piece is worn.
struct WornAt {
    enum class Hand { None, Left, Right };
    EquipmentTypeNew type;
    std::string_view bone;
    Hand hand = Hand::None;
};

// One row per type, since WhereWorn stops at the first match; several types may share a bone. The
// hand decides what ForcedDropItemLeftHand and ForcedDropItemRightHand let go, and rows without
// one are spared by both.
constexpr WornAt dicMapETN_BoneName[] = {
    {EquipmentTypeNew::Hat_01, "Bip001 Head"},
    {EquipmentTypeNew::Hat_02, "Bip001 Head"},
    {EquipmentTypeNew::Helmet, "Bip001 Head"},
    {EquipmentTypeNew::BulletproofVest, "Bip001 Spine"},
    {EquipmentTypeNew::SkatingShoes, "Bip001 L Calf"},
    {EquipmentTypeNew::L_Knife, "Bone_ChefWeapon_L", WornAt::Hand::Left},
    {EquipmentTypeNew::L_Shield, "Dummy_Shield", WornAt::Hand::Left},
    {EquipmentTypeNew::R_Suitcase, "Bone010", WornAt::Hand::Right},
    {EquipmentTypeNew::R_Drill, "Bone010", WornAt::Hand::Right},
    {EquipmentTypeNew::R_Knife, "Bone_ChefWeapon_R", WornAt::Hand::Right},
    {EquipmentTypeNew::R_TrafficSign, "Dummy002", WornAt::Hand::Right},
    {EquipmentTypeNew::R_Taser, "Dummy_Taser", WornAt::Hand::Right},
    {EquipmentTypeNew::R_MP5, "Dummy_Taser", WornAt::Hand::Right},
    {EquipmentTypeNew::R_LaboratoryContainer, "Dummy001", WornAt::Hand::Right},
};

// A type without a row gets an empty bone name and no hand.
WornAt WhereWorn(EquipmentTypeNew type) {
    const WornAt* found = std::ranges::find(dicMapETN_BoneName, type, &WornAt::type);
    return found != std::end(dicMapETN_BoneName) ? *found : WornAt{type, {}};
}

/// Two pieces that have animations of their own when they are held together.
struct HeldTogether {
    EquipmentState one, other, both;
};

constexpr HeldTogether DicComboEquipmentState[] = {
    {EquipmentState::L_Knife, EquipmentState::R_Knife, EquipmentState::Twin_Knives},
    {EquipmentState::L_Shield, EquipmentState::R_Taser, EquipmentState::Taser_Shield},
};

}  // namespace

Handle<EquipmentNew> Equipment_New_Data::GetEquipmentNewByType(EquipmentTypeNew type) const {
    const auto* found =
        equipmentNews.find([&](const auto& piece) { return piece && piece->equipmentTypeNew == type; });
    return found ? *found : nullptr;
}

// Takes a lambda or a pointer to a member of EquipmentNew. Empty handles are skipped, because
// ForcedDestroy leaves its entries in the map.
template <class Call>
void RovivuEquipmentNew::Each(Call call) const {
    for (const auto& [id, piece] : dicCurEquipmentNew) {
        if (piece) std::invoke(call, *piece);
    }
}

template <class Ask>
auto RovivuEquipmentNew::Sum(Ask ask) const {
    std::invoke_result_t<Ask, EquipmentNew&> sum = 0;
    Each([&](EquipmentNew& piece) { sum += std::invoke(ask, piece); });
    return sum;
}

// Adds up the answers as 0 or 1, so no, yes, yes gives 2 and thus true. It asks each piece even
// after a yes, and without pieces the answer is false.
template <class Ask>
bool RovivuEquipmentNew::Any(Ask ask) const {
    return Sum([&](EquipmentNew& piece) { return int(std::invoke(ask, piece)); }) > 0;
}

std::string_view RovivuEquipmentNew::BoneOf(EquipmentTypeNew type) {
    return WhereWorn(type).bone;
}

void RovivuEquipmentNew::Init(const Handle<RovivuNormalNew>& zombie) {
    rovivuNormalNew = zombie;
    // Undoes what ShowBodyWithout hid in the last life, before the new pieces are initialised.
    for (const EquipmentReplaceMesh& part : equipmentReplaceMeshes)
        part.skinnedMeshRenderer->setEnabled(true);
    Each(&EquipmentNew::PutAway);  // the last life may have had another row
    for (const std::uint16_t id : zombie->rovivuConfig->EquipmentIDs) {
        // A piece is made the first time its id is needed, or again after it was destroyed;
        // otherwise the old one is initialised afresh. An id that stands twice in the row means
        // one piece, initialised twice.
        Handle<EquipmentNew> piece = dicCurEquipmentNew.get(id);
        if (!piece) piece = MakePiece(id);
        if (piece) piece->Init(id, this);
    }
}

Handle<EquipmentNew> RovivuEquipmentNew::MakePiece(std::uint16_t id) {
    if (id == 0) return nullptr;  // how the table writes "nothing"
    const Shared<EquipmentItemNew> row =
        ConfigManager::instance().configEquipmentNew()->GetEquipmentItemNew(id);
    const auto data = loadFrom<Equipment_New_Data>("RovivuEquipment_New", "Prefabs/Equipment/Data");
    // The original is chosen by the row's type, not by id: two ids of one type share an original,
    // but each gets its own copy in the map.
    const Handle<EquipmentNew> original =
        row && data ? data->GetEquipmentNewByType(row->EquipmentTypeNew) : nullptr;
    if (!original) {
        log::error("There is no equipment " + std::to_string(id), this);
        return nullptr;
    }
    return dicCurEquipmentNew.set(
        id, world().copyInactive(original->object(), object())->component<EquipmentNew>());
}

// Hides the parts of this type and shows the others, including one hidden by an earlier call for
// another type.
void RovivuEquipmentNew::ShowBodyWithout(EquipmentTypeNew type) {
    for (const EquipmentReplaceMesh& part : equipmentReplaceMeshes) {
        part.skinnedMeshRenderer->setEnabled(part.equipmentTypeNew != type);
    }
}

void RovivuEquipmentNew::ForcedDestroy() {
    Each([](EquipmentNew& piece) { destroy(&piece.object()); });
}

// --- What the pieces do for it ----------------------------------------------------------------------------

EquipmentState RovivuEquipmentNew::GetOverrideEquipmentState() const {
    // The highest state among the pieces wins, by the order of the enum, and then pairs are looked
    // for. With both knives, the higher one is the state and holds finds the other, which gives
    // Twin_Knives. If a third piece has a higher state than both, no pair is made of them.
    EquipmentState state = EquipmentState::None;
    Each([&](EquipmentNew& piece) { state = std::max(state, piece.GetOverrideEquipmentState()); });
    const auto holds = [&](EquipmentState wanted) {
        return Any([&](EquipmentNew& piece) { return piece.GetOverrideEquipmentState() == wanted; });
    };
    for (const auto& [one, other, both] : DicComboEquipmentState) {
        if ((state == one && holds(other)) || (state == other && holds(one))) state = both;
    }
    return state;
}

float RovivuEquipmentNew::GetAttackRangeBonus() const {
    return Sum(&EquipmentNew::GetAttackRangeBonus);
}

float RovivuEquipmentNew::GetMoveSpeedBonus() const {
    return Sum(&EquipmentNew::GetMoveSpeedBonus);
}

float RovivuEquipmentNew::GetAttackSpeedBonus() const {
    return Sum(&EquipmentNew::GetAttackSpeedBonus);
}

double RovivuEquipmentNew::GetAttackDamageBonus() const {
    return Sum(&EquipmentNew::GetAttackDamageBonus);
}

float RovivuEquipmentNew::GetTotalDamageRatioAllEquipment() const {
    return Sum(&EquipmentNew::GetDamageRatio);
}

bool RovivuEquipmentNew::GetRunningInactiveHit() const {
    return Any(&EquipmentNew::GetRunningInactiveHit);
}

bool RovivuEquipmentNew::IsNeedAiming() const {
    return Any(&EquipmentNew::IsNeedAiming);
}

bool RovivuEquipmentNew::IsNeedDrink() const {
    return Any(&EquipmentNew::IsNeedDrink);
}

bool RovivuEquipmentNew::IsAttackLoop() const {
    return Any(&EquipmentNew::IsAttackLoop);
}

// IsLive decides, as pieces of former lives may still be in the map.
bool RovivuEquipmentNew::Equipped(EquipmentTypeNew type) const {
    return Any([&](EquipmentNew& piece) { return piece.IsLive(type); });
}

// --- Its attack -------------------------------------------------------------------------------------------

void RovivuEquipmentNew::UpdateAttack(float normalizedTime) {
    Each([&](EquipmentNew& piece) { piece.UpdateAttack(normalizedTime); });
}

void RovivuEquipmentNew::AttackDone(const Handle<SceneObject>& target) {
    // Pieces such as EquipmentNew_MP5 dereference the target, so without one none of them is told.
    if (target) Each([&](EquipmentNew& piece) { piece.AttackDone(target); });
}

void RovivuEquipmentNew::AnimDone() {
    Each(&EquipmentNew::AnimDone);
}

void RovivuEquipmentNew::BeginAttackLoop() {
    Each(&EquipmentNew::BeginAttackLoop);
}

// May come without a matching BeginAttackLoop: EquipmentNew_Drill also calls its own from each
// frame once it isn't live.
void RovivuEquipmentNew::EndAttackLoop() {
    Each(&EquipmentNew::EndAttackLoop);
}

// --- Losing them ------------------------------------------------------------------------------------------

void RovivuEquipmentNew::BehitSkill(double damage, bool powerFirstBullet, float hardcodeDamageBias) {
    // The 1 leaves a share that no piece takes and keeps the divisor above zero when the ratios
    // add up to 0. With damage 100, bias 1 and two pieces of ratio 0.5, shared is 100 / 2 = 50 and
    // each piece gets 25. With bias 0 nothing is shared out: each gets the full 100. The sum is
    // taken before the loop, so a piece that breaks in it doesn't change the others' shares.
    const double shared = hardcodeDamageBias * damage / (GetTotalDamageRatioAllEquipment() + 1);
    Each([&](EquipmentNew& piece) {
        piece.BeHit(hardcodeDamageBias != 0 ? shared * piece.GetDamageRatio() : damage, powerFirstBullet);
    });
}

void RovivuEquipmentNew::ForcedBehitItemLeftKnife(double receivedDmg) {
    Each([&](EquipmentNew& piece) {
        if (piece.IsLive(EquipmentTypeNew::L_Knife)) piece.ForcedBeHit(receivedDmg);
    });
}

void RovivuEquipmentNew::ForcedBehitItemRightKnife(double receivedDmg) {
    Each([&](EquipmentNew& piece) {
        if (piece.IsLive(EquipmentTypeNew::R_Knife)) piece.ForcedBeHit(receivedDmg);
    });
}

void RovivuEquipmentNew::ForcedDropItem(EquipmentTypeNew type) {
    Each([&](EquipmentNew& piece) {
        if (piece.IsLive(type)) piece.ForcedDropItem();
    });
}

void RovivuEquipmentNew::ForcedDropItemLeftHand() {
    for (const WornAt& place : dicMapETN_BoneName) {
        if (place.hand == WornAt::Hand::Left) ForcedDropItem(place.type);
    }
}

void RovivuEquipmentNew::ForcedDropItemRightHand() {
    for (const WornAt& place : dicMapETN_BoneName) {
        if (place.hand == WornAt::Hand::Right) ForcedDropItem(place.type);
    }
}

void RovivuEquipmentNew::ForcedDropItems() {
    Each(&EquipmentNew::ForcedDropItem);
}

// Passes the request to the zombie, and does nothing before Init has set it.
void RovivuEquipmentNew::ForcedDropItem() {
    if (rovivuNormalNew) rovivuNormalNew->ForcedDropItem();
}

DESCRIBE(Equipment_New_Data, DataAsset) {
    FIELDS(equipmentNews);
}

DESCRIBE(EquipmentReplaceMesh) {
    FIELDS(equipmentTypeNew, skinnedMeshRenderer);
}

DESCRIBE(RovivuEquipmentNew, Component) {
    FIELDS(equipmentReplaceMeshes);
}

}  // namespace QProject
