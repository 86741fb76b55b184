/*
 * Keeps a weather object at the player's feet and, if asked, turned to the player's heading, by
 * placing it anew each frame; one with a fixed location is left where it stands.
 */
#include "battle/scene/weather/BaseWeatherItem.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void BaseWeatherItem::created() {
    if (const auto renderer = object().component<Renderer>()) mat = renderer->ownMaterial();
}

void BaseWeatherItem::Init(const Shared<PrefabData>& data) {
    prefabData = data;
    // The first placing turns the object even where FollowRotation is off, so it then keeps the
    // heading that the player had at the start.
    GoToPlayer(true);
}

void BaseWeatherItem::frame() {
    GoToPlayer(prefabData && prefabData->FollowRotation);
}

void BaseWeatherItem::GoToPlayer(bool turns) {
    constexpr float kEyeHeight = 1.68f;
    if (!prefabData || prefabData->FixedLocation) return;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player) return;
    object().setPosition(player->object().position() - Vector3::up() * kEyeHeight);
    // A heading of 90 and a RotationY of 157 give 247 degrees; pitch and roll are set to zero.
    if (turns) object().setEulerAngles({0, player->object().eulerAngles().y + prefabData->RotationY, 0});
}

Vector3 BaseWeatherItem::RotatePointAroundPivot(const Vector3& point, const Vector3& pivot,
                                                const Vector3& angles) {
    return pivot + Quaternion::euler(angles) * (point - pivot);
}

DESCRIBE(BaseWeatherItem, Component) {}

}  // namespace QProject
