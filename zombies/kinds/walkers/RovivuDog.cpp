/*
 * Moves a walker that charges its target and tilts its body along the slope. StartAction sets up
 * appearance and navigation, StateIdle and StateMove charge through the shared helpers, and
 * UpdateNavigation places and turns the body after the agent.
 */
#include "zombies/kinds/walkers/RovivuDog.h"

#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "zombies/animation/managers/CreatureStateManagers.h"
#include "zombies/body/RovivuHelper.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

void RovivuDog::CacheStateManager() {
    SetStateManager<RovivuDogStateManager>();
}

bool RovivuDog::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                            float rovivuRotate) {
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    const RovivuAppearInfo entry = RovivuHelper::GetRovivuAppearInfo(appType);
    isUpdateColliderWhenAppear = entry.updateColliderWhenAppear;
    moveDelay = 0;
    // Every entry animation other than CreepOut is replaced by None.
    Appear(entry.animation == AnimAppearType::CreepOut ? AnimAppearType::CreepOut : AnimAppearType::None);
    InitNavigation();
    BeginLiving();
    return true;
}

void RovivuDog::EndCreepOut() {
    // The clip has carried the bones but not the object, so the object is first brought to the
    // neck. BringExplorer has to come after that.
    if (const Handle<SceneObject> neck = object().findDeep("Bip001 Neck1"))
        object().setPosition(neck->position());
    BringExplorer();
    if (explorer) explorer->move(Vector3::forward());
    curWayPoint = nullptr;
}

void RovivuDog::StateIdle(float deltaTime) {
    if (!IsFreeToCharge()) return;
    if (CheckRefreshTarget()) {
        ChooseDestination();
        ResumeNavigation();
    }
    ChargeFromIdle(deltaTime);
}

void RovivuDog::StateMove(float deltaTime) {
    if (!IsFreeToCharge()) return;
    KeepPace();
    ChargeOn(deltaTime);
}

bool RovivuDog::IsNearTarget() {
    constexpr float kBodyLength = 1.5f;
    // The reach grows with size: at scale 2 it is 3 units.
    return IsWithinReach(kBodyLength * object().localScale().x);
}

void RovivuDog::ChooseDestination() {
    if (navAgent && navAgent->isOnMesh() && !navAgent->isPathPending()) {
        navAgent->setDestination(ShuffledDestination());
    }
}

void RovivuDog::UpdateNavigation(bool forceUpdate, float deltaTime, bool useRigidbody) {
    constexpr float kBlend = 0.2f, kLevel = 90;
    if (IsMoveToPosition) return;
    UpdateNavigationPosition(forceUpdate, deltaTime, useRigidbody);
    Vector3 angles = GetFollowingRot().eulerAngles();
    // When it is not movable the way stays zero, so navAgent is not read and no tilt is added.
    const Vector3 way = IsMovable() ? navAgent->nextPosition() - object().position() : Vector3{};
    // On a 45 degree descent the way lies 45 degrees from down, so 45 is added to the pitch; on
    // such a climb the angle is 135 and 45 is taken off.
    if (way.y != 0 && way.normalized() != Vector3{}) angles.x += kLevel - angle(way, Vector3::down());
    // Each call closes a fifth of the gap: 50 degrees off becomes 40, then 32.
    object().setRotation(slerp(object().rotation(), Quaternion::euler(angles), kBlend));
    CheckFearMove();
}

void RovivuDog::SetupStunAnchor(const Handle<SceneObject>& fx) {
    constexpr Vector3 kOnSkull = {0, -0.15f, 0};
    const Handle<SceneObject> head = headPart ? headPart->object().parent() : nullptr;
    const Handle<SceneObject> nub = head ? head->find("Bip001 HeadNub") : nullptr;
    if (!nub) return RovivuBase::SetupStunAnchor(fx);
    fx->setParent(nub);
    fx->setLocalPlace(kOnSkull, fx->localRotation(), Vector3::one());
}

DESCRIBE(RovivuDog, RovivuManagedWalker) {
    OPERATIONS(EndCreepOut);
}

}  // namespace QProject
