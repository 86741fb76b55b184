/*
 * Runs a pool of markers, each pointing at one zombie that the player can't see on the screen.
 * CreateRada() finds the radar in the world, takes a marker from the pool and binds it with
 * Init(). From then on the marker's own frame() tints, turns or hides it, and gives it back to the
 * pool once its zombie is dead or gone.
 */
#include "battle/hud/aim/Rada.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void Rada::started() {
    constexpr int kReady = 15;
    radaPool->prepare(load<SceneObject>(itemPrefab), kReady);
}

void Rada::CreateRada(const Handle<SceneObject>& rovivu) {
    const Handle<Rada> radar = world().first<Rada>();
    const Handle<RovivuBase> zombie = rovivu ? rovivu->component<RovivuBase>() : nullptr;
    if (radar && zombie) radar->CreateRadaEffect(zombie);
}

Handle<RadaObjectController> Rada::CreateRadaEffect(const Handle<RovivuBase>& zombie) {
    const Handle<SceneObject> item = radaPool->take(itemPrefab);
    const Handle<RadaObjectController> marker = item ? item->component<RadaObjectController>() : nullptr;
    if (marker) marker->Init(zombie);
    return marker;
}

List<Handle<RadaObjectController>> Rada::zombiesRada() const {
    return object().componentsBelow<RadaObjectController>();
}

void Rada::ReActiveRada() {
    const Handle<Rada> radar = world().first<Rada>();
    if (!radar) return;
    // Brings the markers up to date at once, without waiting for their next frame.
    for (const Handle<RadaObjectController>& marker : radar->zombiesRada()) marker->frame();
}

// --- A marker ---------------------------------------------------------------------------------------------

void RadaObjectController::Init(const Handle<RovivuBase>& zombie) {
    rovivu = zombie;
    // Markers are reused, so what the last zombie left behind must be cleared before the first
    // frame().
    seePlayer = false;
    timeCheckPlayer = 0;
    frame();
}

void RadaObjectController::frame() {
    constexpr float kPaler = 0.2f, kFaintest = 0.7f;
    if (!rovivu || rovivu->isDead()) {
        pool->giveBack(object());
        return;
    }
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Only the alpha drops; the object stays active so that a later frame can show it again.
    if (!player || !IsShown(*player)) return image->setAlpha(0);

    const Vector3 place = rovivu->object().position();
    // With minDistance 2.5, a zombie 10 away has nearness 0.25, so green and blue are 0.55 and
    // alpha 0.95. From nearness 0.8, at about 3.1, it is pure red. IsShown() has already ruled out
    // a distance of 0.
    const float nearness = minDistance / distance(player->object().position(), place);
    const float paleness = clamp01(1 - nearness - kPaler);
    image->color = {1, paleness, paleness, clamp01(nearness + kFaintest)};
    const Vector3 way = player->object().toLocal(place);  // behind the player: down, for it stands lower
    object().setLocalEulerAngles({0, 0, std::atan2(-way.x, way.y) * kDegreesPerRadian});
}

bool RadaObjectController::IsShown(const PlayerController& player) {
    constexpr float kFarthest = 500;
    if (!player.mainCamera || player.AlreadyDead() || QSystem::instance()->IsGameEnd()) return false;
    const float away = distance(player.object().position(), rovivu->object().position());
    // HasCome() stands first because it remembers what it finds, even while the zombie is on the
    // screen.
    return HasCome(*player.mainCamera) && !IsOnScreen(*player.mainCamera) && away > 0 && away <= kFarthest;
}

/// Out of the house or from behind the wall where it began. The look costs time, so it is rarely taken.
bool RadaObjectController::HasCome(const Camera& camera) {
    constexpr double kBetweenLooks = 0.25;
    const double now = clock().time();
    // Once true, seePlayer stays so until Init(), and no more looks are taken. Until then calls
    // between two looks answer false.
    if (seePlayer || now <= timeCheckPlayer) return seePlayer;
    timeCheckPlayer = now + kBetweenLooks;
    return seePlayer = !rovivu->isBehindWall(camera.object().position());
}

bool RadaObjectController::IsOnScreen(const Camera& camera) const {
    const SceneObject& zombie = rovivu->object();
    const Handle<BoxCollider> body = zombie.component<BoxCollider>();  // low for who has lost his legs
    const float height = body ? body->size().y * zombie.localScale().y : 1;
    const Vector3 place = zombie.position();
    const Vector3 foot = camera.toViewport(place);
    const Vector3 head = camera.toViewport(place + Vector3::up() * height);
    // In height it is enough that some part between foot and head is within the view: foot at -0.3
    // and head at 0.2 counts. Sideways only the foot decides.
    return foot.z >= 0 && foot.y <= 1 && foot.x >= 0 && foot.x <= 1 && head.y >= 0;
}

DESCRIBE(Rada, Component) {
    FIELDS(radaPool, itemPrefab);
}
DESCRIBE(RadaObjectController, Component) {
    FIELDS(image, minDistance);
}

}  // namespace QProject
