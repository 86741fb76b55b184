/*
 * Flies the last bullet of a battle to its goal, then turns it to watch the zombie fall. The
 * battle's step decides what each frame does: Fly while it flies, WatchRovivu after the touch.
 * OnTouchRovivu moves the step on and starts LetRovivuFall, which lets the zombies go and sets the
 * time scale. Init has to run first, since it sets the goal, the zombie and the coroutines.
 */
#include "battle/weapons/projectiles/SniperBullet.h"

#include <utility>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/player/camera/CameraMoveLastShot.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/sound/SoundSource.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

// Without a battle the answer is -1, which matches none of the steps, so the bullet stays still.
int StepOfLastShot() {
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle ? battle->playingLastShotSniperStep : -1;
}

}  // namespace

void SniperBullet::Init(const Vector3& des, const Handle<RovivuBase>& z) {
    rovivu = z;
    Bullet->setActive(true);
    toPoint = des;
    // Kept at full length, not normalised, so that speeds count in ways: at 0.5, a goal 40 metres
    // off comes nearer by 20 metres a second.
    direction = des - object().position();
    object().setForward(direction);
    object().setLocalScale(Vector3::one());
    isTouchRovivu = false;
    currentspeed = currentrotatespeed = 0;
    if (User().isEnableSoundEffect()) start(PlaySound());
    start(EaseSlowMotion());
}

Routine SniperBullet::PlaySound() {
    co_await seconds(0.05f);
    const Handle<SoundSource> sound = object().component<SoundSource>();
    // A touch within the first moment has already stopped the sound, and it must not start after
    // that.
    if (sound && !isTouchRovivu) sound->play();
}

Routine SniperBullet::EaseSlowMotion() {
    constexpr float kFastest = 0.15f, kGain = 3;
    co_await seconds(0.04f);
    // Ends as soon as the flight does, so that it does not go on changing the time scale that
    // LetRovivuFall sets.
    while (StepOfLastShot() == kFlies && TimeScaleManager::TimeScale() < kFastest) {
        if (QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE)
            TimeScaleManager::SetTimeScale(TimeScaleManager::TimeScale() +
                                           kGain * TimeScaleManager::ScaleDeltaTime());
        co_await nextFrame();
    }
}

void SniperBullet::frame() {
    const int step = StepOfLastShot();
    if (step == kFlies) Fly();
    if (step == kTouches || step == kFalls) WatchRovivu();
}

void SniperBullet::Fly() {
    constexpr float kNear = 1;  // metres
    const Vector3 place = object().position(),
                  player = QSystem::instance()->state.player->object().position();
    // The second test catches a bullet that steps over the one-metre circle in a single frame.
    // With the goal 50 metres from the player, it counts as arrived beyond 49.
    if (distance(place, toPoint) < kNear || distance(place, player) - distance(toPoint, player) > -kNear)
        OnTouchRovivu();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (currentrotatespeed < bulletRotateSpeed) currentrotatespeed += delta * bulletRotateAcc;
    Bullet->turn({0, 0, delta * currentrotatespeed});
    if (currentspeed < speed) currentspeed += delta * accelerate;
    object().move(direction * (currentspeed * delta), Axes::World);
}

void SniperBullet::triggerEntered(Collider& other) {
    if (other.object().tag() == "Rovivu" && StepOfLastShot() == kFlies) OnTouchRovivu();
}

void SniperBullet::OnTouchRovivu() {
    // Both Fly and the trigger can report the touch; only the first report after Init gets
    // through.
    if (std::exchange(isTouchRovivu, true)) return;
    if (const Handle<SoundSource> sound = object().component<SoundSource>()) sound->stop();
    Bullet->setActive(false);
    timeActionState2 = TimeScaleManager::ScaledTime() + timeDelayActionState2;
    if (const auto camera = object().componentBelow<CameraMoveLastShot>()) camera->FollowRovivu();
    Gameplay::instance()->playingLastShotSniperStep = kTouches;
    start(LetRovivuFall());
}

Routine SniperBullet::LetRovivuFall() {
    TimeScaleManager::SetTimeScale(1);
    co_await seconds(0.1f);
    if (StepOfLastShot() != kTouches) co_return;  // the battle was left
    Gameplay::instance()->playingLastShotSniperStep = kFalls;
    Gameplay::instance()->ResumeAllRovivu();
    TimeScaleManager::SetTimeScale(0.25f);
    co_await seconds(1.5f);
    TimeScaleManager::SetTimeScale(1);
}

void SniperBullet::WatchRovivu() {
    constexpr float kTurns = 2.5f;  // share of the way in a second
    if (TimeScaleManager::ScaledTime() < timeActionState2 || !rovivu || rovivu->isDespawned) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    const SceneObject& body = rovivu->bodyPart ? rovivu->bodyPart->object() : rovivu->object();
    const Quaternion facing = Quaternion::lookRotation(body.position() - object().position());
    // Takes a share of the turn that is left, so the motion eases out: a frame of 0.02 seconds
    // covers 5 percent of it.
    object().setRotation(slerp(object().rotation(), facing, kTurns * delta));
    object().move({0, 0, -backSpeed * delta}, Axes::World);
}

DESCRIBE(SniperBullet, Component) {
    FIELDS(Bullet, bulletRotateSpeed, bulletRotateAcc, speed, accelerate, backSpeed, timeDelayActionState2);
}

}  // namespace QProject
