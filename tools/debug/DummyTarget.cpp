/*
 * Picks waypoints between an object and the player, from two lists that take turns. The manager
 * compares squared distances throughout, which spares the roots.
 */
#include "tools/debug/DummyTarget.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"

namespace QProject {

float DummyTarget::GetValueDistanceToPlayer(const SceneObject& player) const {
    return (player.position() - object().position()).squaredLength();
}

float DummyTarget::RandomDistance() const {
    // From 0 up to, but not including, the radius.
    return gameRandom().unitBelowOne() * radius;
}

Handle<DummyTargetManager> DummyTargetManager::Instance() {
    return single<DummyTargetManager>();
}

List<Handle<DummyTarget>> DummyTargetManager::getListTarget(const SceneObject& currTransform,
                                                            const SceneObject& playerTarget) {
    // Switched before the choice, so each call changes the state: from the initial 1, the first
    // call takes path 2, the next path 1.
    currPath = currPath == 1 ? 2 : 1;
    List<Handle<DummyTarget>> targets = currPath == 1 ? listDummyPath1 : listDummyPath2;
    // Squared like the targets' distances. From 5 away this is 25: a target at 4 (16) stays, one
    // at 5 is dropped.
    const float reach = (playerTarget.position() - currTransform.position()).squaredLength();
    targets.removeWhere([&](const Handle<DummyTarget>& target) {
        return target->GetValueDistanceToPlayer(playerTarget) >= reach;
    });
    return targets;
}

DESCRIBE(DummyTarget, Component) {
    FIELDS(radius);
}
DESCRIBE(DummyTargetManager, Component) {
    single(SingleLife::WithScene, SecondInstance::Ignored);
    FIELDS(listDummyPath1, listDummyPath2);
}

}  // namespace QProject
