/*
 * Adapts a body to what happens to it: its box collider, its crawl once the legs are gone, the
 * limbs it loses and the things it holds. Most of this ends in animator parameters, with
 * bodyState, moveType, LevelState and equipmentState as the values behind them. LoseLegs begins
 * the change to crawling and LostLegDone completes it. A drop likewise begins in EquipmentNewDead
 * and ends in DropEquipmentDone, which works out the state again from what is still held.
 */
#include <cmath>

#include "battle/shots/FastCollider.h"
#include "config/zombies/ConfigEquipment.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/definitions/QDefine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Shader.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Physics.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

namespace {

constexpr Vector3 kStandingCenter = {0, 1, 0}, kStandingSize = {1, 2, 1};
constexpr Vector3 kLyingCenter = {0, 0.5f, 0}, kLyingSize = {1, 1, 3};

constexpr float kSecondsBetweenTurns = 0.1f;  // of one who crawls

}  // namespace

// --- The collider around it -------------------------------------------------------------------------------

void RovivuNormalNew::SetBoxCollierDefault() {
    if (!boxCollider) return;
    boxCollider->setCenter(kStandingCenter);
    boxCollider->setSize(kStandingSize);
}

void RovivuNormalNew::SetBoxCollierLostLeg() {
    if (!boxCollider) return;
    boxCollider->setCenter(kLyingCenter);
    boxCollider->setSize(kLyingSize);
}

void RovivuNormalNew::UpdateBoxCollierCenter() {
    // The centre is in the space of the body, so the place of the pelvis in the world has to be
    // converted. The size stays.
    if (boxCollider && Pelvis) boxCollider->setCenter(object().toLocal(Pelvis->position()));
}

void RovivuNormalNew::RestoreBoxCollierCenter() {
    // Puts back the standing centre alone, whatever size the box has.
    if (boxCollider) boxCollider->setCenter(kStandingCenter);
}

/// Clips of its appearance carry the body away from its place.
void RovivuNormalNew::UpdateBoxCollider() {
    // Holds until EndUpdateBoxCollider, which clears the flag and puts the centre back.
    UpdateBoxCollierCenter();
    _isAppear = true;
}

void RovivuNormalNew::EndUpdateBoxCollider() {
    RestoreBoxCollierCenter();
    _isAppear = false;
}

// --- Without legs -----------------------------------------------------------------------------------------

void RovivuNormalNew::LoseLegs() {
    bodyState = BodyState::LostLeg;
    animator->setBool(QAnimParam::LostLeg, true);
    interval = 0;  // turns at once
}

void RovivuNormalNew::UpdateLostLegRotation(bool raycast) {
    // The heading is worked out here as desRot, so the agent must not turn the body as well.
    if (NewAgent) NewAgent->updatesRotation = false;
    if (raycast) {  // it lies down along the ground
        constexpr float kFromAbove = 1, kReach = 3;
        // Starting one unit up with a reach of 3, the ray finds ground down to 2 below the body. A
        // miss leaves desRot as it was.
        const auto ground = physics().ray(object().position() + Vector3::up() * kFromAbove, Vector3::down(),
                                          kReach, QDefine::MoveLayerMask);
        if (ground) {
            // On flat ground a right of (1, 0, 0) and a normal of (0, 1, 0) give a forward of (0,
            // 0, 1). On a slope the forward tilts with it.
            desRot = Quaternion::lookRotation(cross(object().right(), ground->normal), ground->normal);
        }
        return;
    }
    constexpr float kSlowest = 0.1f;
    if (!NewAgent || !NewAgent->isEnabled() || !NewAgent->isOnMesh() || NewAgent->isStopped()) return;
    // A velocity near zero has no direction worth turning to.
    if (NewAgent->velocity.length() <= kSlowest) return;
    interval -= TimeScaleManager::ScaleDeltaTime();
    // With frames of 0.04 seconds, 0.1 falls to 0.06, 0.02 and -0.02, so it turns on the third.
    if (interval >= 0) return;
    interval = kSecondsBetweenTurns;
    desRot = Quaternion::lookRotation(NewAgent->velocity);
}

void RovivuNormalNew::LostLegDone() {
    // Must come first: it works out speed and equipment state again, and may set FirstAttack and
    // the offset of the agent for skating shoes. The lines below replace these with the values for
    // crawling.
    ForcedDropItem();
    animator->setBool(QAnimParam::LostLeg, false);
    animator->setBool(QAnimParam::IsBehit, false);
    originalSpeed = 1;
    // A rooted one stays at 0, while originalSpeed still holds the speed for crawling.
    moveSpeed = beingRoot ? 0 : 1;
    animator->rootMotion = false;

    const bool hasLeftArm = curLArmHP > 0, hasRightArm = curRArmHP > 0;
    // The left arm decides first: without it the type is Type3, whatever the right one is like.
    // With the left arm alone it is Type2, with both Type1.
    moveType = !hasLeftArm ? MoveType::Type3 : hasRightArm ? MoveType::Type1 : MoveType::Type2;
    animator->setFloat(QAnimParam::MoveType, float(moveType));
    animator->setFloat(QAnimParam::AnimMoveMultiplier, 1);
    animator->setBool(QAnimParam::FirstAttack, false);
    if (NewAgent) NewAgent->baseOffset = 0;
    SetBoxCollierLostLeg();
}

// --- Lost parts -------------------------------------------------------------------------------------------

void RovivuNormalNew::HidePart(const Handle<RovivuPartDetectOnHit>& part) {
    if (!part) return;
    SceneObject& limb = part->object();
    // The collider is switched off by itself, apart from the object, so that the limb takes no
    // more shots.
    if (const auto collider = limb.component<FastCollider>()) collider->setEnabled(false);
    // Flattens the limb to nothing in width and height. Where IsKR holds the scale is left alone
    // and the limb is only deactivated.
    if (!AutoDetectCountry::IsKR()) limb.setLocalScale({0, 0, 1});
    limb.setActive(false);
}

void RovivuNormalNew::HidePart(RovivuPart part) {
    HidePart(GetPart(part));
}

Handle<RovivuPartDetectOnHit> RovivuNormalNew::LastPart(RovivuPart part) const {
    Handle<RovivuPartDetectOnHit> last;
    for (const Handle<RovivuPartDetectOnHit>& own : listParts) {
        // No early exit: of several entries for the same part the last one counts. With none the
        // result is null, which HidePart accepts.
        if (own && own->part == part) last = own;
    }
    return last;
}

void RovivuNormalNew::ForcedLostBody() {
    HidePart(LastPart(RovivuPart::BodyBelow));
}

void RovivuNormalNew::ForcedLostLegs() {
    for (const Handle<RovivuPartDetectOnHit>& part : listParts) {
        if (!part) continue;
        const bool isThigh =
            part->part == RovivuPart::LeftLegUpper || part->part == RovivuPart::RightLegUpper;
        // Every thigh in the list is hidden, not just the first on each side.
        if (isThigh) HidePart(part);
    }
}

void RovivuNormalNew::Explode(RovivuPart part) {
    bool dropsLeft = false, dropsRight = false;
    // A hit on the lower half of a limb takes the limb from its upper half on. A lost arm empties
    // its own hand, a lost leg both, and a lost head neither. Other parts change nothing here.
    switch (part) {
        case RovivuPart::Head:
            HidePart(RovivuPart::Head);
            break;
        case RovivuPart::LeftArmUpper:
        case RovivuPart::LeftArmBelow:
            HidePart(RovivuPart::LeftArmUpper);
            dropsLeft = true;
            break;
        case RovivuPart::RightArmUpper:
        case RovivuPart::RightArmBelow:
            HidePart(RovivuPart::RightArmUpper);
            dropsRight = true;
            break;
        case RovivuPart::LeftLegUpper:
        case RovivuPart::LeftLegBelow:
            HidePart(RovivuPart::LeftLegUpper);
            dropsLeft = dropsRight = true;
            break;
        case RovivuPart::RightLegUpper:
        case RovivuPart::RightLegBelow:
            HidePart(RovivuPart::RightLegUpper);
            dropsLeft = dropsRight = true;
            break;
        default:
            break;
    }
    if (dropsLeft && rovivuEquipmentNew) rovivuEquipmentNew->ForcedDropItemLeftHand();
    if (dropsRight && rovivuEquipmentNew) rovivuEquipmentNew->ForcedDropItemRightHand();
}

// --- What it holds ----------------------------------------------------------------------------------------

void RovivuNormalNew::CheckOverrideEquipmentState(EquipmentState overrideEquipmentState) {
    // Chooses the level that goes with what is held. Skating shoes and the suitcase have none of
    // their own, so LevelState keeps its earlier value.
    switch (overrideEquipmentState) {
        using enum EquipmentState;
        case None:
            LevelState = 1;
            break;
        case L_Knife:
        case R_Knife:
        case R_TrafficSign:
        case L_Shield:
        case R_Taser:
        case R_LaboratoryContainer:
            LevelState = 2;
            break;
        case Twin_Knives:
        case Taser_Shield:
        case R_Drill:
            LevelState = 3;
            break;
        case R_MP5:
            LevelState = 3;
            animator->setBool(QAnimParam::FirstAttack, true);
            break;
        case SkatingShoes: {
            constexpr float kSole = 0.05f;
            if (NewAgent) {
                NewAgent->acceleration = 2;
                // The agent's offset and the body below rise by the same height, the thickness of
                // the sole.
                NewAgent->baseOffset = kSole;
            }
            object().move({0, kSole, 0}, Axes::World);
            animator->setBool(QAnimParam::FirstAttack, true);
            break;
        }
        case R_Suitcase:
            break;
    }
    equipmentState = overrideEquipmentState;
    // Written at once, without the blending of UpdateEquipmentState and UpdateLevelState.
    animator->setFloat(QAnimParam::LevelState, float(LevelState));
    animator->setFloat(QAnimParam::EquipmentState, float(equipmentState));
}

void RovivuNormalNew::UpdateEquipmentState(float t) {
    const float shown = animator->getFloat(QAnimParam::EquipmentState);
    // Blends from what the animator shows now, so repeated calls close in on the goal and a t of 1
    // reaches it in one.
    animator->setFloat(QAnimParam::EquipmentState, lerp(shown, float(equipmentState), t));
}

void RovivuNormalNew::UpdateLevelState(float t) {
    const float shown = animator->getFloat(QAnimParam::LevelState);
    // From 1 towards a level of 3, a t of 0.5 gives 2, and the next call 2.5.
    animator->setFloat(QAnimParam::LevelState, lerp(shown, float(LevelState), t));
}

void RovivuNormalNew::EquipmentNewDead(EquipmentTypeNew type) {
    if (!rovivuEquipmentNew) return;
    float hand = 1;  // the right one
    switch (type) {
        using enum EquipmentTypeNew;
        case L_Knife:
        case L_Shield:
            hand = 0;
            break;
        case R_Suitcase:
        case R_Knife:
        case R_TrafficSign:
        case R_Taser:
        case R_MP5:
        case R_Drill:
        case R_LaboratoryContainer:
            break;
        default:
            // Leaves before the flag is set, so losing such a piece starts no drop animation.
            return;  // worn, not held
    }
    animator->setBool(QAnimParam::IsDropEquipment, true);
    animator->setFloat(QAnimParam::DropType, hand);
}

void RovivuNormalNew::DropEquipmentDone() {
    using Param = QAnimParam;
    // A drop can cut into a hit or a block, so their flags are cleared along with its own. One
    // left set would hold the animator in that state.
    for (const NameId flag : {Param::InBlockStep, Param::IsDropEquipment, Param::IsLockBehit, Param::IsBehit,
                              Param::IsBehitSkill, Param::IsLockBehitSkill}) {
        animator->setBool(flag, false);
    }
    CalcularMoveSpeed();
    // Asked only now, when the lost piece is gone, so the state matches what remains.
    if (rovivuEquipmentNew) CheckOverrideEquipmentState(rovivuEquipmentNew->GetOverrideEquipmentState());
}

void RovivuNormalNew::ForcedDropItem() {
    DropEquipmentDone();
    // A factor of 1 skips the blending. It also writes both values when there is no equipment
    // object and DropEquipmentDone has left them alone.
    UpdateEquipmentState(1);
    UpdateLevelState(1);
}

void RovivuNormalNew::ForcedDropItems() {
    if (rovivuEquipmentNew) rovivuEquipmentNew->ForcedDropItems();
}

// --- Looks ------------------------------------------------------------------------------------------------

void RovivuNormalNew::SetColorCloth() {
    // Levels count from 1, so level 1 takes the colour at index 0. A level outside the list keeps
    // the colour of the material but still gets its blood moved.
    const bool hasColor = zbLevel >= 1 && zbLevel <= ColorsByLevel.size();
    // Inactive renderers are included, so that pieces shown later are already coloured.
    for (const Handle<Renderer>& renderer : object().componentsBelow<Renderer>(Include::Inactive)) {
        for (int slot = 0; slot < renderer->sharedMaterials().size(); ++slot) {
            const Handle<Material> shared = renderer->sharedMaterial(slot);
            if (!shared || !shared->shader() || shared->shader()->name() != "Bumped Specular - ClothColor") {
                continue;
            }
            // The changes go to a material of its own, since others may be drawn with the shared
            // one.
            const Handle<Material> cloth = renderer->ownMaterial(slot);
            const float x = gameRandom().unit(), y = gameRandom().unit();
            // A random offset for each slot keeps the stains from looking alike on every body.
            cloth->setTextureOffset("_BloodClothTex", {x, y});
            if (hasColor) cloth->set("_ColorCloth", ColorsByLevel[zbLevel - 1]);
        }
    }
}

void RovivuNormalNew::FindHeadPart() {
    // A head found or assigned before is kept. If the search finds none, headPart stays null.
    if (headPart) return;
    for (const auto& part : object().componentsBelow<RovivuPartDetectOnHit>()) {
        if (part->part == RovivuPart::Head) {
            headPart = part;
            return;
        }
    }
}

}  // namespace QProject
