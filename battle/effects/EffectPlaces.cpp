/*
 * Creates effects from pools and places them on zombies or in front of players. PoolSpawn ties a
 * copy to the pool it came from, InstantiateFireFxOnZb hangs a fire on a body, and GetAnimInfo
 * works out a start point and offset from the player's view and the current mission.
 */
#include "battle/effects/DestroyThisTimed.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Camera.h"
#include "engine/object/SceneObject.h"
#include "engine/pool/Pool.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

// The helpers of QUtil that put a battle's effects in their places.

namespace QProject {

Handle<SceneObject> QUtil::PoolSpawn(const Handle<Pool>& pool, const Handle<SceneObject>& baseObj,
                                     const Vector3& position) {
    const Handle<SceneObject> copy = pool->take(baseObj, position);
    if (!copy) return nullptr;
    // DeSpawn returns the copy to this pool instead of looking up the general one.
    if (const Handle<DestroyThisTimed> timed = copy->component<DestroyThisTimed>()) timed->spawnPool = pool;
    return copy;
}

Handle<SceneObject> QUtil::InstantiateFireFxOnZb(const Handle<SceneObject>& effect,
                                                 const Handle<GunController>& gun,
                                                 const Handle<RovivuBase>& zombie, bool scale) {
    const std::optional<Vector3> offset = zombie->FireOffsetOnBody();
    // Without an offset the fire hangs on the zombie's own object, at its origin.
    const Handle<SceneObject> anchor = offset ? zombie->bodyPart->object() : zombie->object();
    const Handle<SceneObject> fire = gun->PoolSpawn(effect, anchor->position());
    if (!fire) return nullptr;
    // A zombie scaled 1.5 with a FireScale of 2 gets a fire scaled 3.
    if (scale) fire->setLocalScale(zombie->object().localScale() * zombie->FireScale());
    fire->setParent(anchor);
    // Set after the parent, because local values are measured from the anchor.
    fire->setLocalPosition(offset.value_or(Vector3()));
    fire->setLocalRotation(Quaternion::identity());
    return fire;
}

QUtil::AnimInfo QUtil::GetAnimInfo(const Handle<PlayerController>& player, const Vector3& localDir) {
    constexpr float kRaidBossShare = 0.2f;  // the players stand close to each other
    const SceneObject& eye = player->mainCamera->object();
    const SystemState& state = QSystem::instance()->state;
    AnimInfo info;
    info.fromPoint = eye.position();
    // The main player's direction follows the body and another player's follows the camera, though
    // fromPoint is the camera's position for both.
    info.tranDir = (player->IsMain() ? player->object() : eye).directionToWorld(localDir);
    info.offset = info.tranDir;
    if (state.missionType == MissionType::RaidBoss) info.offset = info.tranDir * kRaidBossShare;
    // Checked last, so in the Mall the full reversed direction replaces the shortened one of a
    // raid boss.
    if (state.curSceneID == SceneID::Mall) info.offset = -info.tranDir;
    return info;
}

}  // namespace QProject
