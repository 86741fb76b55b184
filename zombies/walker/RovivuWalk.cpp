/*
 * Sets the ordinary walker apart from its managed base: the shield in its equipment decides both
 * the agent's radius and the state manager, and landing from a jump slows a crawler.
 */
#include "zombies/walker/RovivuWalk.h"

#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "zombies/animation/managers/WalkerStateManagers.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

bool RovivuWalk::HasShield() const {
    return rovivuEquipment && rovivuEquipment->hasShield;
}

float RovivuWalk::AGENT_RADIUS() const {
    constexpr float kRuns = 2.5f;
    // The whole `||` expression is the condition, so a shield alone gives 0.4. Without one, a
    // movable walker gets 0.4 at agent speed 2.6 but 0.3 at exactly 2.5.
    return HasShield() || (IsMovable() && navAgent->speed > kRuns) ? 0.4f : 0.3f;
}

void RovivuWalk::CacheStateManager() {
    HasShield() ? SetStateManager<RovivuShieldStateManager>() : SetStateManager<RovivuWalkStateManager>();
}

void RovivuWalk::SetAgentPriority(int val) {
    if (navAgent) navAgent->priority = val;
}

void RovivuWalk::WarpOutRovivu(const Vector3& warpOutPos) {
    constexpr float kSeconds = 0.5f;
    // All three go to the same place in the same time, so that body, explorer and bones end
    // together; the explorer may be null here.
    for (const Handle<SceneObject>& thing : {Handle<SceneObject>(object()), explorer, bipTransform}) {
        if (thing) tweenPosition(thing, warpOutPos, kSeconds);
    }
}

void RovivuWalk::StateJumpEnd() {
    constexpr float kCrawlSpeed = 0.5f;
    RovivuManagedWalker::StateJumpEnd();
    if (isCrawl()) SetMoveSpeed(kCrawlSpeed);
}

std::string RovivuFingered::GetLeftHandPath() const {
    return "Bip001 L Hand/Bip001 L Finger1_delete/Bip001 L Finger1Nub_delete";
}

std::string RovivuFingered::GetRightHandPath() const {
    return "Bip001 R Hand/Bip001 R Finger1_delete/Bip001 R Finger1Nub_delete";
}

DESCRIBE(RovivuWalk, RovivuManagedWalker) {}

}  // namespace QProject
