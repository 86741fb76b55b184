/*
 * Brings an auto-aimed bullet to a body part and reports the hit when the planned flight time is
 * over, without any collision test. Init plans the time and the arc from the distance; frame moves
 * the bullet, lifts the visible child along the curve and calls Hit once on arrival. The gun takes
 * the object back shortly after that, or at once when the battle ends.
 */
#include "battle/weapons/projectiles/MyTrail.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "flow/battle/ControlResult.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

void MyTrail::Init(const Payload& shot, const Handle<RovivuPartDetectOnHit>& target, const Vector3& des) {
    constexpr float kArc = 0.08f;  ///< of the way
    payload = shot;
    part = target;
    const float way = distance(object().position(), des);
    // At speed 50 a way of 25 metres takes 0.5 seconds, and its arc is scaled by 25 * 0.08 = 2
    // metres.
    duration = way / speed;
    height = way * kArc;
    timeMove = 0;
    hasArrived = false;
    object().lookAt(des);
    // The roll about the flight axis also turns the child's local up, so bullets on the same way
    // arc to different sides.
    object().turn({0, 0, gameRandom().range(0.0f, 360.0f)});
}

void MyTrail::frame() {
    constexpr float kStays = 0.1f;  ///< seconds after it has arrived
    if (!payload.gun) return;
    const SystemState& state = QSystem::instance()->state;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    timeMove += delta;
    // This has to be tested before hasArrived, or a bullet that has arrived would never be given
    // back.
    if (state.endBattle || state.isGameEnded || timeMove >= duration + kStays)
        return payload.gun->Despawn(object(), false);
    if (hasArrived) return;
    if (child) child->setLocalPosition({0, curve.evaluate(clamp01(timeMove / duration)) * height, 0});
    // The goal follows the moving part, but duration stays as planned, so the hit comes on time
    // even if the part has moved farther away.
    if (part) {
        const Vector3 goal = part->object().position();
        object().setPosition(moveTowards(object().position(), goal, speed * delta));
    } else {
        object().move({0, 0, speed * delta});
    }
    if (timeMove < duration) return;
    hasArrived = true;
    if (part) Hit();
}

// Needs both part and payload.gun; frame has tested them before it calls.
void MyTrail::Hit() {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud || !payload.gun->playerController) return;
    const bool isHead = part->part == RovivuPart::Head;
    const Handle<RovivuBase> zombie = part->rovivuBase;
    Shot shot;
    shot.player = payload.gun->playerController;
    shot.gunType = GunType::AutoAim;
    shot.freezeBySkin = payload.freezeBySkin;
    shot.powerFirstBullet = payload.powerFirstBullet;
    hud->ForgetHits();  // several bullets may fly to one zombie
    hud->BulletHitRovivu(shot, part, part->object().position(), 0, 0);
    ++ControlResult::hitBulletCount();
    if (isHead && zombie) zombie->CountHeadshot();
}

DESCRIBE(MyTrail, Component) {
    FIELDS(speed, curve, child);
}

}  // namespace QProject
