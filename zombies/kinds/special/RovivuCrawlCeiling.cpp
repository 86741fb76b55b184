/*
 * Moves a zombie along a ceiling cable and lets it strike once it has come to the end. SetRoute
 * picks the cable; after that Act is given the current state and passes it to Crawl, Wait or the
 * fall. Crawl and Wait share targetReached: the first sets it at the end of the route, the second
 * reads it to choose between striking and moving on.
 */
#include "zombies/kinds/special/RovivuCrawlCeiling.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/scene/routes/CrawlRouteManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "zombies/animation/managers/CreatureStateManagers.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

void RovivuCrawlCeiling::CacheStateManager() {
    SetStateManager<RovivuCeilingStateManager>();
}

/// Of the cables on that side it takes the one with the fewest others: at the end they would hang inside one
/// another.
void RovivuCrawlCeiling::SetRoute(int number) {
    constexpr int kSides = 2;  // cables of the left and the right side are listed in turn
    const Handle<CrawlRouteManager> manager = CrawlRouteManager::instance();
    route = manager ? manager->GetRoute(number) : nullptr;
    if (!route) return;
    const auto others = [this](const Handle<QRoute>& cable) {
        // It leaves itself out because its own route is already set above, and would count against
        // that cable. The dead don't count either.
        return std::ranges::count_if(
            QSystem::instance()->RovivuPool()->zombiesSpawned, [&](const Handle<RovivuBase>& zombie) {
                const Handle<RovivuCrawlCeiling> crawler = zombie.as<RovivuCrawlCeiling>();
                return crawler && crawler.get() != this && crawler->route == cable && !crawler->isDead();
            });
    };
    const List<Handle<QRoute>>& cables = manager->GetRoutes();
    // Number 1 of six cables is compared with 3 and 5. Only a strictly smaller count wins, so the
    // earlier cable is kept on a tie.
    for (int i = number + kSides; i < cables.size(); i += kSides) {
        if (others(cables[i]) < others(route)) route = cables[i];
    }
}

void RovivuCrawlCeiling::Act(RovivuState state) {
    // While locked it goes from moving to idle, and the idle state then does nothing until the
    // lock is gone.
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
    // An obstacle comes first; only without one does it strike the player or crawl on.
    if (!IsHeldByObstacle()) return targetReached ? OnPlayerReached() : Move();
    // The lock test keeps an attack that is still running from being started again.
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
