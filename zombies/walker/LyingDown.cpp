/*
 * Covers the time from falling down to standing again, both for a zombie that drops in and for one
 * that is knocked over. LieDown sets the ragdoll state and starts StandUpAgain through StandUp;
 * that routine waits for the bones to settle, moves the object to them, plays the rising clip and
 * finally unlocks the zombie into Idle. IEStandUp holds the one routine that may run. Meanwhile
 * CheckFallDownHole compares the bones with the explorer, which stayed behind, and kills a zombie
 * that has dropped too far; a zero fallDownPos switches that check off.
 */
#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

namespace {

void HoldPose(ClipBuilder& clip, const SceneObject& bone, const std::string& path) {
    constexpr float kHeld = 0.5f;  // seconds
    clip.position(path, {{0, bone.localPosition()}, {kHeld, bone.localPosition()}});
    clip.orientation(path, {{0, bone.localRotation()}, {kHeld, bone.localRotation()}});
    clip.scale(path, {{0, bone.localScale()}, {kHeld, bone.localScale()}});
    for (const Handle<SceneObject>& child : bone.children())
        HoldPose(clip, *child, path + "/" + child->name());
}

}  // namespace

// --- Falling ----------------------------------------------------------------------------------------------

void RovivuWalkingBase::FallIn() {
    constexpr Vector3 kTumbling = {80, 80, 80};
    randomTimeStandUp = timeWaitToStandUp = 0;
    // Left unset, it makes LieDown store a zero fallDownPos. Otherwise the bones, which start
    // fallDownHeight above the explorer, could be taken for ones lying in a hole, as the check
    // measures distance in any direction.
    shouldUpdateFallPos = false;
    InitNavigation();
    SetBoxSize(kBoxSize);
    if (bipTransform) {
        // One in two falls in tumbling, the other upright.
        bipTransform->place(
            rovivuStartPos + Vector3::up() * fallDownHeight,
            gameRandom().below(2) == 1 ? Quaternion::euler(kTumbling) : Quaternion::identity());
    }
    ApplyNextBehavior();
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    WaitToLieDown(0);
    object().setPosition(rovivuStartPos);
    Happening::Tell(HappeningKind::Entrance, enumName(rovivuAppType));
}

void RovivuWalkingBase::LieDown() {
    StopStandUpAction();
    StopNavigation();
    if (_stateManager) {
        _stateManager->LieDown();
        _stateManager->currentState = RovivuState::LieDown;
    }
    fallDownPos = shouldUpdateFallPos ? GetFollowingPos() : Vector3{};
    isInRagdoll = isPreparingForStandingUp = true;
    if (!myRagdollEff) myRagdollEff = Shared<RagdollEffect>::make();
    StandUp();
}

void RovivuWalkingBase::CheckFallDownHole() {
    constexpr float kDeep = 4;
    if (!explorer || !bipTransform || isFallDownHole || fallDownPos == Vector3{}) return;
    if (distance(bipTransform->position(), explorer->position()) < kDeep) return;
    // Stops the rising first, or the routine would go on with a zombie that is about to die.
    StopStandUpAction();
    fallDownPos = {};
    isFallDownHole = true;
    if (rovivuEquipment && rovivuEquipment->HatEquip) rovivuEquipment->HatEquip->Destroy();
    DeadImmediately();
}

// --- Standing up ------------------------------------------------------------------------------------------

void RovivuWalkingBase::StandUp() {
    if (_stateManager) _stateManager->StandUp();
    // A second fall during the first starts the waiting anew instead of running two routines side
    // by side.
    IEStandUp.stop();
    IEStandUp = start(StandUpAgain());
}

Routine RovivuWalkingBase::StandUpAgain() {
    constexpr float kOnGround = 0.5f, kLongestFall = 3;
    const Handle<SceneObject> root = object().find("Bip001");
    co_await seconds(timeWaitToStandUp);
    // One who falls in has no time to wait, and would stand up in the air.
    const float latest = TimeScaleManager::ScaledTime() + kLongestFall;
    // Height is measured from the object, not from the ground of the world. Without a ragdoll or
    // without the root bone there is nothing to wait for.
    while (myRagdoll && root && root->localPosition().y > kOnGround &&
           TimeScaleManager::ScaledTime() < latest) {
        co_await nextFrame();
    }
    isPreparingForStandingUp = true;
    RemoveRagdoll(false);
    if (isDeadAlready) co_return;
    co_await seconds(randomTimeStandUp);

    fallDownPos = {};
    SetEnableAnimation(true);
    if (root) TakePlaceOfBones(root);
    if (isFallDownHole) co_return;
    // Decided before the rising and asked again after it, because the parasite may be lost in
    // between. One that drops in as a ragdoll never rises this way.
    const bool withParasite = hasParasite() && curAppearType != AnimAppearType::FallDown_Ragdoll;
    co_await seconds(root ? PlayStandUp(root, withParasite) : 0);
    if (withParasite && hasParasite()) {
        rovivuEquipment->ActivatedParasite();
        rovivuEquipment->HatEquip->ParasiteDoneActivate();
        ResetHP();
    }

    IsCounterByTechLowHealthRovivu = IsCounterByTechDecreaseHPWhenAppear = false;
    CheckTechOnFullHealthRovivu(QSystem::instance()->state.player);
    isPreparingForStandingUp = isInRagdoll = isWaitingToLieDown = false;
    if (_stateManager) {
        // Only a completed rising gets here; the two early returns, for the dead and for those in
        // a hole, leave the locks as they are.
        _stateManager->UnLockAll();
        _stateManager->currentState = RovivuState::Idle;
    }
    Idle();
}

/// The bones have slid away from the object that they hang under.
void RovivuWalkingBase::TakePlaceOfBones(const Handle<SceneObject>& root) {
    constexpr float kLevel = 0.5f;
    if (!explorer) return;
    const bool isOnGround = IsOnNavMesh();
    explorer->setActive(false);
    if (isOnGround) {
        // Read before the object moves: the root hangs under it and would be carried along, so it
        // is put back at this place afterwards.
        const Vector3 lying = root->position();
        // Small differences in height come from the pose and are ignored: with the root 0.3 metres
        // up the object keeps its height, with 0.8 it takes that of the bones.
        const bool isLevel = std::abs(root->localPosition().y) < kLevel;
        object().setPosition(isLevel ? lying.withY(object().position().y) : lying);
        root->setPosition(lying);
        BringExplorer();
    } else {
        // Off the mesh the explorer could not walk, so the object returns to it and the bones come
        // along.
        object().setPosition(explorer->position());
    }
    explorer->setRotation(object().rotation());
    explorer->setActive(true);
    // Without this, ResumeNavigation would take the agent for a moving one and return at once.
    isNavMoving = false;
}

/// Answers how long it takes.
float RovivuWalkingBase::PlayStandUp(const Handle<SceneObject>& root, bool withParasite) {
    constexpr float kFade = 0.4f;
    const Handle<ClipPlayer> clips = object().component<ClipPlayer>();
    if (!clips) return 0;
    const bool isFaceUp = root->forward().y > 0;
    std::unique_ptr<AnimationClip> pose = GetAnimation(root);
    clips->add(pose.get(), "LieDown");
    // The player is given a bare pointer, so the clip must be kept alive here while it is in use.
    lyingPose = std::move(pose);
    // Begins in the exact pose of the ragdoll. The pose is held for 0.5 seconds, longer than the
    // fade of 0.4, so the rising clip blends out of it without a jerk.
    clips->play("LieDown", ClipPlayer::Others::All);

    std::string name = isFaceUp ? "StandUp1" : "StandUp2";
    if (withParasite) {
        // The parasite's clips are numbered the other way round: face up is 1 for the usual clip
        // and 2 here.
        name = isFaceUp ? "StandUpParasite2" : "StandUpParasite1";
        UnfreezeRovivu("stun");
        SetAnimationSpeed(1);
        rovivuEquipment->HatEquip->PlayParasiteActivateAnimation(0);
        rovivuEquipment->HatEquip->PlayParasiteActivateAnimation(isFaceUp ? 2 : 1);
    }
    clips->crossFade(name, kFade, ClipPlayer::Others::All);
    const Handle<ClipState> rising = clips->state(name);
    // Zero for an unknown clip, so StandUpAgain goes on without a wait.
    return rising ? rising->length() : 0;
}

std::unique_ptr<AnimationClip> RovivuWalkingBase::GetAnimation(const Handle<SceneObject>& root) {
    ClipBuilder clip("LieDown");
    // The paths begin with the root's own name, because the clip plays on the object above it.
    HoldPose(clip, *root, root->name());
    return clip.make();
}

}  // namespace QProject
