/*
 * Brings a hinged door down in one of two ways: a tween turns it to OpenRot, or physics lets it
 * fall. The second wing follows the first. After a battle has loaded, ResetState gives a door that
 * was brought down its normal state and its collider again.
 */
#include "battle/scene/objects/ObstacleDoor.h"

#include "core/definitions/EffectID.h"
#include "core/device/OptimizeController.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

void ObstacleDoor::created() {
    ObstacleBase::started();
    rigidbody = object().component<Body>();
    boxCollider = object().component<BoxCollider>();
    if (const Handle<OptimizeController> performance = OptimizeController::Instance())
        performance->OnBattleLoaded.add(Handle<Object>(this), [this] { ResetState(); });
    BlockWay(false);
}

void ObstacleDoor::BlockWay(bool blocks) {
    if (_obstacle) _obstacle->setEnabled(blocks);
}

void ObstacleDoor::GetAttackEffect() {
    const Vector3 angles = object().localEulerAngles();
    // The shake goes to both sides of the present angles: at 90 degrees with a ShakeDir of 2, from
    // 88 to 92.
    Shake(angles - ShakeDir, angles + ShakeDir);
}

void ObstacleDoor::Down() {
    if (downEffect == DownEffect::Open) {
        Open(object().localEulerAngles(), OpenRot, TimeOpen);
    } else {
        if (shakeeffect) shakeeffect->setEnabled(false);  // it would hold the door upright
        // Topple sets the mass, so the body's own is passed to keep it. This way needs both a body
        // and a ForcePoint.
        Topple(object(), rigidbody->mass, *ForcePoint, Force);
    }
    boxCollider->setEnabled(false);
    beAttacked = true;
    // An open wing still stands in the way at its new place, while a fallen one leaves it free.
    BlockWay(downEffect == DownEffect::Open);
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::DoorKick), 0, 1, 0, object(), false, false);
    ObstacleBase::Down();
    // This must follow the base's Down, which sets State. When two wings name each other, the
    // second then finds the first no longer Normal, and the calls end there.
    if (otherDoor && otherDoor->State == ObstacleState::Normal) otherDoor->Down();
}

void ObstacleDoor::ResetState() {
    if (!beAttacked) return;
    if (shakeeffect) {
        shakeeffect->reset();
        shakeeffect->setEnabled(false);
    }
    State = ObstacleState::Normal;
    HitCountToDown = 1;
    BlockWay(false);
    boxCollider->setEnabled(true);
}

DESCRIBE_ENUM(DownEffect, Open, Down);

DESCRIBE(ObstacleDoor, ObstacleBase) {
    FIELDS(downEffect, ForcePoint, Force, TimeOpen, ShakeDir, OpenRot, otherDoor, _obstacle);
}

}  // namespace QProject
