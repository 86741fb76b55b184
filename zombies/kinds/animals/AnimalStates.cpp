#include "zombies/kinds/animals/AnimalStates.h"

#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "engine/navigation/NavAgent.h"

namespace QProject {

void AnimalMoveState::Enter(Animator& animator, const StateInfo&, int) {
    if (MaySetOff(animator)) {
        zombie->SetAgentEnable(true);
        zombie->SetAgentIsStopped(false);
    }
    animator.setFloat(QAnimParam::AnimMoveMultiplier, zombie->moveSpeed * clipSpeed);
    SoundManager::RovivuBeginMove(zombie, zombie->rovivuModel);
}

void AnimalMoveState::Update(Animator& animator, const StateInfo&, int) {
    zombie->SetAgentSpeed();
    zombie->UpdateDestination();
    animator.setFloat(QAnimParam::AnimMoveMultiplier, zombie->moveSpeed * clipSpeed);
}

void HeadFor(NavAgent& agent, const Vector3& place) {
    if (agent.isEnabled() && agent.isOnMesh() && agent.destination() != place) agent.setDestination(place);
}

}  // namespace QProject
