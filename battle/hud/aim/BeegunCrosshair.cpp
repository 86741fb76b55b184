/*
 * Keeps a mark on the first capsule of the followed collider, moving it every frame. Init()
 * fetches the camera that the projection uses, so it belongs before the first target. Both forms
 * of SetTarget() end in the one for colliders, which rejects empty ones; Invisible() hides the
 * mark but keeps following.
 */
#include "battle/hud/aim/BeegunCrosshair.h"

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Graphic.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuUtils.h"

namespace QProject {

void BeegunCrosshair::Init() {
    if (const Handle<PlayerController> player = QSystem::instance()->state.player)
        playerCam = player->mainCamera;
}

void BeegunCrosshair::started() {
    // A target may have been set before this runs; its mark must then stay visible.
    if (!followed) Invisible();
}

void BeegunCrosshair::SetTarget(const Handle<RovivuBase>& targetZb, int order) {
    if (targetZb) SetTarget(RovivuUtils::GetAimCollider(targetZb), order);
}

void BeegunCrosshair::SetTarget(const Handle<FastCollider>& collider, int order) {
    if (!collider || collider->colliderNodes.empty()) return;
    followed = collider;
    zOrder = order;
    if (const Handle<Graphic> mark = crosshair->component<Graphic>()) mark->depth = order;
    UpdateTargetPosition();
    crosshair->setActive(true);
}

void BeegunCrosshair::Invisible() {
    crosshair->setActive(false);
}

void BeegunCrosshair::UpdateTargetPosition() {
    // Index 0 relies on SetTarget() having refused colliders without capsules.
    if (!followed || !followed->colliderNodes[0].transform) return;
    Vector2 place;
    if (canvases().fromScene(followed->colliderNodes[0].GetWorldCenter(), place, playerCam))
        object().setPosition({place.x, place.y, 0});
}

DESCRIBE(BeegunCrosshair, Component) {
    FIELDS(crosshair);
}

}  // namespace QProject
