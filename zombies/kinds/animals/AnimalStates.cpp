/*
 * Holds what the animals' states share: the walk, which ties the clip's speed to the zombie's, and
 * helpers that steer an agent, turn a body and show a splash. The walk refreshes speed and
 * destination in each update.
 */
#include "zombies/kinds/animals/AnimalStates.h"

#include "battle/Gameplay.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "engine/navigation/NavAgent.h"
#include "skills/EffectPoolManager.h"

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
    // Setting the same destination again would only ask for the same path anew.
    if (agent.isEnabled() && agent.isOnMesh() && agent.destination() != place) agent.setDestination(place);
}

void LoadGroundOf(const NavAgent& agent) {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (battle && agent.agentType != 0) battle->LoadNavMesh(agent.agentType);
}

void TurnOnItsGround(RovivuBase& zombie, float share) {
    SceneObject& body = zombie.object();
    const Vector3 way = (zombie.GetTargetPosition() - body.position()).withY(0);
    // Takes out the part of the way that points along the body's up. On a wall with up (1, 0, 0),
    // a way of (3, 0, 4) becomes (0, 0, 4).
    const Vector3 along = way - body.up() * dot(way, body.up());
    if (along == Vector3()) return;
    body.setRotation(slerp(body.rotation(), Quaternion::lookRotation(along, body.up()), share));
}

void TakeAgentHome(RovivuNormalNew& zombie) {
    // An agent on the zombie's own object can't become its own child.
    if (!zombie.NewAgent || &zombie.NewAgent->object() == &zombie.object()) return;
    zombie.NewAgent->object().setParent(zombie.object());
    zombie.NewAgent->object().setLocalPlace({}, {}, Vector3::one());
}

void ShowSplatter(const Vector3& place) {
    const Handle<SceneObject> burst = EffectPoolManager::SpawnEff("Effects/Ef_RovivuToadExplosion_01");
    if (burst) burst->setPosition(place);
}

}  // namespace QProject
