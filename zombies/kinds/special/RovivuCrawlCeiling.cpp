#include "zombies/kinds/special/RovivuCrawlCeiling.h"

#include "battle/player/PlayerController.h"
#include "battle/scene/routes/CrawlRouteManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "zombies/animation/managers/CreatureStateManagers.h"
#include "zombies/body/RagdollEffect.h"

namespace QProject {

void RovivuCrawlCeiling::CacheStateManager() {
    SetStateManager<RovivuCeilingStateManager>();
}

void RovivuCrawlCeiling::SetRoute(int number) {
    const Handle<CrawlRouteManager> routes = CrawlRouteManager::instance();
    route = routes ? routes->GetRoute(number) : nullptr;
}

void RovivuCrawlCeiling::Act(RovivuState state) {
    if (state == RovivuState::Move) return beLocked ? Idle() : Crawl();
    if (state == RovivuState::Idle && !beLocked) return Wait();
    if (state != RovivuState::Dead) return;
    if (myRagdollEff) myRagdollEff->explosionForce = 0;  // a blast from below would press it into the ceiling
    Fall();
}

void RovivuCrawlCeiling::Crawl() {
    if (isAnimPause) return;
    Travel(1);
    if (routeFactor < 1) return;
    targetReached = true;
    OnPlayerReached();
}

void RovivuCrawlCeiling::Wait() {
    if (!IsHeldByObstacle()) return targetReached ? OnPlayerReached() : Move();
    if (!_stateManager->IsLock()) AttackTarget();
}

void RovivuCrawlCeiling::ObstacleDown() {
    if (ForgetObstacle()) _stateManager->Move();
}

Handle<SceneObject> RovivuCrawlCeiling::Onlooker() const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player && player->mainCamera ? Handle<SceneObject>(player->mainCamera->object()) : nullptr;
}

DESCRIBE(RovivuCrawlCeiling, RovivuRouteRaider) {}

}  // namespace QProject
