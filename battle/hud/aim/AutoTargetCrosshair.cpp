/*
 * Puts a mark over the first collider node of one target at a time. SetTarget() claims a free
 * mark, places it and lets it grow in; DisableTarget() or the target's death frees it again. Each
 * frame only decides whether the mark is seen, while its place changes only through
 * UpdateTargetPosition().
 */
#include "battle/hud/aim/AutoTargetCrosshair.h"

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Graphic.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

void AutoTargetCrosshair::started() {
    if (isFree()) Hide();
}

void AutoTargetCrosshair::SetTarget(const Handle<FastCollider>& target, int order) {
    constexpr float kSmall = 0.1f;
    constexpr float kSeconds = 0.25f;
    if (!isFree() || !target) return;
    myTarget = target;
    // Placed before it is switched on, so that it doesn't appear where the last target was.
    UpdateTargetPosition();
    if (const Handle<Graphic> mark = crosshair->component<Graphic>()) mark->depth = order;
    crosshair->setLocalScale({kSmall, kSmall, kSmall});
    crosshair->setActive(true);
    appearing.stop();
    appearing = tweenScale(crosshair, 1, kSeconds).ease(Easing::InQuad);
}

void AutoTargetCrosshair::DisableTarget(const Handle<FastCollider>& target) {
    if (isFree() || myTarget != target) return;
    myTarget = nullptr;
    Hide();
}

void AutoTargetCrosshair::UpdateTargetPosition() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (isFree() || !player || myTarget->colliderNodes.empty()) return;
    Vector2 place;
    // When the point can't be brought onto the canvas, the mark keeps its last place.
    if (!canvases().fromScene(myTarget->colliderNodes[0].GetWorldCenter(), place, player->mainCamera)) return;
    object().setPosition({place.x, place.y, 0});
}

void AutoTargetCrosshair::Visible() {
    Hide();
}

void AutoTargetCrosshair::Hide() {
    appearing.stop();
    crosshair->setActive(false);
}

void AutoTargetCrosshair::frame() {
    if (isFree()) {
        if (crosshair->isActive()) Hide();  // its target is gone
        return;
    }
    const auto part = myTarget->object().component<RovivuPartDetectOnHit>();
    // The field itself goes in by reference, so DisableTarget() must not read its argument after
    // it has cleared myTarget.
    if (part && part->rovivuBase && part->rovivuBase->isDead()) return DisableTarget(myTarget);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player) return;
    const Vector3 way = myTarget->object().position() - player->object().position();
    // Only the half-space in front of the player counts: with forward (0, 0, 1), a way of (3, 0,
    // -2) gives -2 and hides the mark. This also ends what Visible() did.
    crosshair->setActive(dot(way, player->object().forward()) > 0);
}

DESCRIBE(AutoTargetCrosshair, Component) {
    FIELDS(crosshair);
}

}  // namespace QProject
