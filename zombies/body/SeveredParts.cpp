/*
 * Cuts limbs and the head out of a zombie's skin as loose pieces, and settles what else follows
 * when parts, equipment or arrows come off. DropPart and both Saw_DropPart choose which parts go
 * and meet in DropParts, which works out one throw and has ThrowPiece cut a mesh for each part.
 * The pieces are objects of their own with a box and a body, and vanish after five seconds.
 * Nothing here marks a part as lost: misspart is only read.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <memory>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "skills/HologramSkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/bosses/RaidBossController.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/equipment/RovivuEquipmentNew.h"

namespace QProject {

namespace {

using enum RovivuPart;

constexpr RovivuPart kLimbs =
    WholeOf(LeftArmUpper) | WholeOf(RightArmUpper) | WholeOf(LeftLegUpper) | WholeOf(RightLegUpper);

/// Stronger guns throw farther, near ones too.
Vector3 ThrowOf(const Handle<PlayerController>& player, const RovivuBase& zombie, const Vector3& dir) {
    constexpr float kFactor = 10, kNearest = 1;
    const Handle<GunController> gun = player ? player->gun : nullptr;
    // Without a gun to measure by, the pieces get no push and just fall.
    if (!gun || !gun->gunConfig) return {};
    const float way = distance(player->object().position(), zombie.object().position());
    // A dameTaken of 50 at a way of 5 gives 1000, whose log is 3 and the speed 30. Ways below 1
    // count as 1, or the division would blow up; strengths below 1 count as 1, as a negative log
    // would throw the piece back against dir.
    const float strength = float(gun->gunConfig->dameTaken) / std::max(way, kNearest) * 100;
    return dir.normalized() * (kFactor * std::log10(std::max(strength, 1.0f)));
}

/// A piece cut out of the body.
class LimbPiece : public Component {
public:
    /// As the limb stands now; false when the skin has none.
    bool CutFrom(const SkinnedRenderer& skin, RovivuPart part);

private:
    // Freed together with this component, so it lasts as long as the piece does.
    std::unique_ptr<Mesh> mesh;
};
DESCRIBE(LimbPiece, Component) {}

bool LimbPiece::CutFrom(const SkinnedRenderer& skin, RovivuPart part) {
    mesh = std::make_unique<Mesh>(RovivuModelData::CutOut(skin, part));
    if (mesh->shape().indices.empty()) return false;
    const SceneObject& body = skin.object();
    object().place(body.position(), body.rotation());
    // The piece is given no parent to scale it, so the body's world scale becomes its local one.
    object().setLocalScale(body.worldScale());
    const Handle<MeshRenderer> renderer = object().add<MeshRenderer>();
    renderer->mesh = *mesh;
    renderer->setMaterials(skin.sharedMaterials());
    renderer->values = skin.values;
    const Handle<BoxCollider> box = object().add<BoxCollider>();
    box->setCenter(mesh->bounds().center());
    box->setSize(mesh->bounds().size());
    return true;
}

void ThrowPiece(const SkinnedRenderer& skin, RovivuPart part, const Vector3& velocity) {
    constexpr float kLies = 5;  // seconds
    const Handle<SceneObject> piece = create("Limb");
    piece->setLayer(kLayerLimb);
    // A skin without this part gives an empty mesh, and the object made for it is removed at once.
    if (!piece->add<LimbPiece>()->CutFrom(skin, part)) return destroy(piece);
    RovivuBase::RigibodyDropPart(piece, velocity);
    callAfter(piece, kLies, [piece] { destroy(piece); });
}

}  // namespace

// --- Limbs fly off ----------------------------------------------------------------------------------------

void RovivuBase::DropPart(const Handle<PlayerController>& player, RovivuPart part, const Vector3& dir) {
    if (!rovivuConfig || !rovivuConfig->canBeCutOff) return;
    // A part that belongs to the same whole as BodyUpper breaks the zombie into its limbs and
    // head; other parts go alone.
    if (WholeOf(part) != WholeOf(BodyUpper)) return DropParts(player, {part}, dir);
    List<RovivuPart> left;  // the whole body breaks up
    for (const RovivuPart piece : {LeftArmUpper, RightArmUpper, Head, LeftLegUpper, RightLegUpper}) {
        // A limb that has lost even a part of itself does not fly again. With the left arm gone,
        // four pieces are left.
        if (!HasAny(misspart, WholeOf(piece))) left.add(piece);
    }
    DropParts(player, left, dir);
}

void RovivuBase::Saw_DropPart(const Handle<PlayerController>& player, ModelStatus status) {
    if (!player) return;
    // Points from the player to the zombie, so the pieces fly away from whoever holds the saw.
    const Vector3 dir = object().position() - player->object().position();
    if (status == ModelStatus::Legs) Saw_DropPart(player, BodyBelow, dir);
    if (status == ModelStatus::Uppper_Body) Saw_DropPart(player, BodyUpper, dir);
}

void RovivuBase::Saw_DropPart(const Handle<PlayerController>& player, RovivuPart part, const Vector3& dir) {
    constexpr std::array kFallApart = {RovivuModel::Homeless, RovivuModel::Machinist, RovivuModel::Police};
    if (std::ranges::find(kFallApart, ROVIVU_TYPE()) == kFallApart.end()) return;
    if (part == BodyBelow) DropParts(player, {LeftLegUpper, RightLegUpper}, dir);
    if (part == BodyUpper) DropParts(player, {Head, LeftArmUpper, RightArmUpper}, dir);
}

void RovivuBase::DropParts(const Handle<PlayerController>& player, const List<RovivuPart>& pieces,
                           const Vector3& dir) {
    // Without a main mesh the first replacement is cut instead; with neither, the null mainMesh is
    // chosen and the check below ends the call.
    const Handle<SkinnedRenderer> skin =
        mainMesh || materials.replaceSkinMesh.empty() ? mainMesh : materials.replaceSkinMesh.first();
    if (!skin) return;
    const Vector3 velocity = ThrowOf(player, *this, dir);
    for (const RovivuPart piece : pieces) {
        // Other body parts are passed over, as only the head and limbs make pieces.
        if (HasAny(Head | kLimbs, piece)) ThrowPiece(*skin, piece, velocity);
    }
}

void RovivuBase::RigibodyDropPart(const Handle<SceneObject>& piece, const Vector3& vel) {
    if (piece) piece->add<Body>()->velocity = vel;
}

// --- Equipment --------------------------------------------------------------------------------------------

/// Who fights with a stick needs its right arm and both legs for it.
void RovivuBase::CallOnMissPartChange() {
    // Listeners are told first and in every case, whether or not equipment drops below.
    OnMissPartChange.raise();
    const bool keepsStick = curRArmHP > 0 && curRLegHP > 0 && curLLegHP > 0;
    if (keepsStick || !rovivuEquipment || !CanAttackByStick()) return;
    if (rovivuEquipment->hasEventHat) rovivuEquipment->EventEquip->DropAndDeactive(false);
    if (rovivuEquipment->hasHandWeapon) rovivuEquipment->HandWeaponEquip->DropAndDeactive(false);
}

bool RovivuBase::Equipped(EquipmentTypeNew type) const {
    return rovivuEquipmentNew && rovivuEquipmentNew->Equipped(type);
}

void RovivuBase::OnEquipDestroy(EquipType equipType) {
    const bool isShield = equipType == EquipType::Shield || equipType == EquipType::EnergyShield;
    // Whatever is not a shield is shown as a hat.
    listHpShow.add({0, isShield ? ShowHPType::Shield : ShowHPType::Hat});
}

void RovivuBase::OnEquipmentDestroy() {
    const Handle<QSystem> system = QSystem::instance();
    if (system->state.missionType != MissionType::RaidBoss || !LastShotPlayer) return;
    const Handle<RovivuBase> boss = system->boss();
    // The boss's own equipment earns nothing, nor does any once the boss is dead. With no boss
    // found the credit is still given.
    if (boss && (boss.get() == this || boss->isDead())) return;
    // A hologram's shots count for the player who owns it.
    const Handle<PlayerController> owner = HologramSkill::OwnerOf(*LastShotPlayer);
    RaidBossController::CalKill(owner ? owner : LastShotPlayer, rovivuEquipment);
}

// --- Arrows -----------------------------------------------------------------------------------------------

void RovivuBase::CreateArrow(const Handle<GunController>& gun, const Handle<RovivuPartDetectOnHit>& part,
                             const Handle<SceneObject>& arrow, const BulletHit& bulletHit) {
    if (part) part->CreateArrow(gun, arrow, bulletHit);
}

void RovivuBase::RemoveAllArrow() {
    for (const Handle<RovivuPartDetectOnHit>& part : listParts) {
        if (part && part->object().isActive()) part->RemoveAllArrow();
    }
}

void RovivuBase::RemoveAllArrowOnPart(RovivuPart part) {
    const bool isLimb = HasAny(kLimbs, part);
    for (const Handle<RovivuPartDetectOnHit>& one : listParts) {
        // On a limb, naming one half clears the arrows of the whole; elsewhere the part must match
        // exactly.
        if (one && (isLimb ? HasAny(WholeOf(part), one->part) : one->part == part)) one->RemoveAllArrow();
    }
}

}  // namespace QProject
