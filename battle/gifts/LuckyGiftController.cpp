/*
 * Moves one gift box along its route and tells GiftRouteManager when it has arrived or been shot
 * open. Init sets the box to the start of a flight, and frame then acts on currentState: Idle
 * passes after one frame, MoveUp travels, AutoDestroy hands the box back and Destroy opens it.
 * BeHit, Stop and Move leave that work to frame. The static functions at the end work out how to
 * turn an effect to a side of a box.
 */
#include "battle/gifts/LuckyGiftController.h"

#include <algorithm>
#include <cmath>

#include "battle/gifts/Gift.h"
#include "battle/gifts/GiftRouteManager.h"
#include "battle/scene/routes/QRoute.h"
#include "battle/weapons/GunTypes.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void LuckyGiftController::Init(int routeIndex, float routeSpeed, const Handle<QRoute>& way) {
    index = routeIndex;
    speed = routeSpeed;
    route = way;
    routeFactor = 0;
    currentState = eState::Idle;
    // Hits wear down this copy, so the authored heath can fill it again for the next flight.
    currentHeath = heath;
    if (!strDestroyEffect.empty()) EffectPoolManager::InitOneTime(strDestroyEffect, 1);
}

void LuckyGiftController::BeHit(const Vector3& /*pointHit*/, GunType /*typeGun*/) {
    // Hits count only while there is a BoxCollider. With a heath of 3, the third one opens the
    // box.
    if (object().component<BoxCollider>() && --currentHeath <= 0) currentState = eState::Destroy;
}

void LuckyGiftController::Stop() {
    if (currentState != eState::Destroy) currentState = eState::Stop;
}

// Goes back through Idle and keeps routeFactor, so the box travels on from where it stood.
void LuckyGiftController::Move() {
    if (currentState != eState::Destroy) currentState = eState::Idle;
}

void LuckyGiftController::frame() {
    switch (currentState) {
        case eState::Idle:
            currentState = eState::MoveUp;
            return;
        case eState::MoveUp:
            return Travel();
        case eState::AutoDestroy:
            return GiftRouteManager::instance()->Despawn(&object());
        case eState::Destroy:
            return Open();
        case eState::None:
        case eState::Stop:
            return;
    }
}

void LuckyGiftController::Travel() {
    // Tested before the step, so a box that reaches 1 is first placed at the end and marked for
    // removal at the next call. On a route of length 50 at speed 10, a second adds 0.2.
    if (routeFactor >= 1) currentState = eState::AutoDestroy;
    routeFactor = clamp01(routeFactor + TimeScaleManager::ScaleDeltaTime() * speed / route->GetLength());
    object().setPosition(route->GetPositionOnRoute(routeFactor));
    object().setRotation(route->GetOrientationOnRoute(routeFactor));
}

void LuckyGiftController::Open() {
    const Handle<SceneObject> effect =
        strDestroyEffect.empty() ? nullptr : EffectPoolManager::SpawnEff(strDestroyEffect);
    if (effect) effect->setPosition(object().position());
    GiftRouteManager::instance()->DestroyEnvironment(index, &object(), luckyGift);
}

// --- The sides of a box -----------------------------------------------------------------------------------

bool LuckyGiftController::CompareFloat(float a, float b) {
    constexpr float k = 1000;
    return std::abs((a - b) * k) < 1;
}

void LuckyGiftController::DirectionEff(SceneObject& effect, const Vector3& position, const Vector3& size,
                                       std::string_view direction) {
    const struct {
        std::string_view name;
        float place, side;
    } faces[] = {{"-z", position.z, -size.z / 2}, {"z", position.z, size.z / 2},
                 {"-y", position.y, -size.y / 2}, {"y", position.y, size.y / 2},
                 {"-x", position.x, -size.x / 2}, {"x", position.x, size.x / 2}};
    // The first match wins: a point on an edge counts as z before y, and y before x.
    const auto face =
        std::ranges::find_if(faces, [](const auto& one) { return CompareFloat(one.place, one.side); });
    effect.setLocalEulerAngles(GetTran(direction, face == std::end(faces) ? "" : face->name));
}

Vector3 LuckyGiftController::GetTran(std::string_view dirFrom, std::string_view dirTo) {
    constexpr auto kNowhere = std::string_view::npos;
    if (dirFrom.find(dirTo) != kNowhere || dirTo.find(dirFrom) != kNowhere) return {};
    const auto has = [&](char sign) {
        return dirFrom.find(sign) != kNowhere || dirTo.find(sign) != kNowhere;
    };
    const float turn = has('-') ? 270 : 90;
    // Turns about the axis that neither name mentions: "-z" to "x" gives 0, 270, 0, and "z" to "y"
    // gives -90, 0, 0.
    return {has('x') ? 0 : -turn, has('y') ? 0 : turn, has('z') ? 0 : turn};
}

DESCRIBE_ENUM(eLuckyGift, Gift, SlowDownGift, PlusTime);
DESCRIBE(LuckyGiftController, Component) {
    FIELDS(heath, luckyGift, strDestroyEffect);
}

}  // namespace QProject
