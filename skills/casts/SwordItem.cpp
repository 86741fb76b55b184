/*
 * Flies a sword by pushing a physics body, under a state machine that runs in fixed steps. Start
 * passes straight to the chase, the chase leads to an overshoot, and the overshoot back to the
 * chase; with no living zombie left it goes to Idle and flies home. SteerTo turns the blade and
 * Thrust pushes along its nose, with the present thrust shared by all states. Damage is apart from
 * this: triggerEntered hits any living zombie touched, target or not. Init must come first, since
 * it makes the machine.
 */
#include "skills/casts/SwordItem.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/casts/CastTools.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// Half of the slashes meet the trunk, the others a lower leg or arm.
RovivuPart SlashedPart() {
    // The second toss decides between trunk and limbs. Each half of the trunk gets a chance of
    // 1/4, and each of the four limbs 1/8.
    const auto toss = [] { return gameRandom().unit() < 0.5f; };
    const bool isFirst = toss();
    if (!toss()) return isFirst ? RovivuPart::BodyUpper : RovivuPart::BodyBelow;
    if (isFirst) return toss() ? RovivuPart::LeftLegBelow : RovivuPart::RightLegBelow;
    return toss() ? RovivuPart::LeftArmBelow : RovivuPart::RightArmBelow;
}

}  // namespace

void SwordItem::Init(const Handle<PlayerController>& player, const Vector3& startPos,
                     const Handle<RovivuBase>& target, double damage, bool firstTime) {
    _rb->mass = _rbMass;
    _rb->drag = _rbDrag;
    _rb->angularDrag = _rbAgularDrag;
    playerController = player;
    _cacheStrenght = _forceStrenght;
    DamageType rolled{};
    // Without a given damage the gun is asked once, so every slash until the next Init starts from
    // the same number.
    dmg = damage > 0 ? damage : player->gun->GetDamage(rolled);
    _beginPos = startPos;
    _currentTarget = target;
    // Made once and kept for later starts; its handlers hold a plain pointer to this sword.
    if (!_sm) {
        _sm = Shared<StateMachine>::make(this);
        Register(ExterState::Start, &SwordItem::Launch, nullptr);
        Register(ExterState::GoToTarget, &SwordItem::BeginChase, &SwordItem::Chase);
        Register(ExterState::HitTarget, &SwordItem::BeginOvershoot, &SwordItem::Overshoot);
        Register(ExterState::Idle, &SwordItem::BeginIdle, &SwordItem::FlyHome);
    }
    // Must come before the switch to Start: Launch places the sword at its start point only if the
    // machine has no earlier state.
    if (firstTime) _sm->Reset();
    SwitchTo(ExterState::Start);
    if (!target) return;
    // The zombie may outlive the sword, so the callback holds a handle and checks it. A sword that
    // is switched off ignores the news.
    target->OnDead = [sword = Handle<SwordItem>(this)] {
        if (sword && sword->object().isActive()) sword->OnTargetDead();
    };
}

// Turns member functions into handlers of the machine. A state may lack an update, as Start does,
// but the enter function is called unchecked and must be given.
void SwordItem::Register(ExterState state, Enter enter, Step update) {
    _sm->RegisterState(int(state), [this, enter, update](StateMachine& sm, Phase phase) {
        if (phase == Phase::Enter) (this->*enter)();
        if (phase == Phase::Update && update) (this->*update)(sm.deltaTime);
    });
}

void SwordItem::step() {
    // Before the first Init there is no machine to run.
    if (_sm) _sm->Update(TimeScaleManager::FixedDeltaTime());
    _cacheStrenght = std::max(_cacheStrenght, 0.0f);
}

// --- States -----------------------------------------------------------------------------------------------

void SwordItem::Launch() {
    // A negative previous state marks the first appearance, which jumps to the start point and
    // faces the target. A later start keeps the sword where it is and gives it a spin.
    if (_sm->prev_state < 0) {
        object().setPosition(_beginPos);
        if (_currentTarget) object().lookAt(_currentTarget->object().position());
    } else {
        Spin();
    }
    SwitchTo(ExterState::GoToTarget);
}

void SwordItem::BeginChase() {
    ShowState();
    // Zero steering time makes each new chase begin with slow turns and little added thrust.
    _timerA = _timerForceBack = 0;
    _rb->spin = {};
    _cacheStrenght = _forceStrenght;
}

void SwordItem::Chase(float step) {
    constexpr float kArrived = 0.4f, kLongestChase = 2;
    _timerForceBack += step;
    if (_currentTarget && _currentTarget->livingState == RovivuLivingState::ROVIVU_LIVING) {
        const Vector3 aim = Spawned::AimPointOf(_currentTarget);
        if (distance(object().position(), aim) < kArrived) {
            // Kept as the cached target, so that the sword can return to it after flying past. If
            // it is already dead, the next step finds no current target and picks another.
            _cacheTarget = std::exchange(_currentTarget, nullptr);
            if (_cacheTarget->isDead()) return;
            SwitchTo(ExterState::HitTarget);
            return Casts::JoltMainCamera();
        }
        // Steering goes first because it advances the timer that the thrust uses. With a growth of
        // 100, a tenth of a second of steering adds 10 in that step.
        SteerTo(aim, step);
        Thrust(_strenghtIncreMul * _timerA);
    } else {
        _currentTarget = Casts::RandomLivingRovivu();
        if (!_currentTarget) return Idle();
        _cacheStrenght = _forceStrenght;
    }
    // Ends a chase that never gets close enough, such as circling round the target. Picking a new
    // target on the way doesn't restart this clock.
    if (_timerForceBack > kLongestChase) SwitchTo(ExterState::HitTarget);
}

void SwordItem::BeginOvershoot() {
    ShowState();
    _timerBackToTarget = _backToTargetTime;
    // Drawn now, but used by Spin when the sword turns back.
    _torque = gameRandom().insideUnitCircle();
    _timer = 0;
    _cacheStrenght *= _colliForceReducerate;
}

void SwordItem::Overshoot(float step) {
    _timer += step;
    // No steering here: the sword flies straight on through the zombie until the time is up.
    if ((_timerBackToTarget -= step) > 0) return Thrust(GrowingThrust());
    // May be null or dead by now; Chase then looks for another.
    _currentTarget = _cacheTarget;
    Spin();
    SwitchTo(ExterState::GoToTarget);
}

void SwordItem::FlyHome(float step) {
    constexpr float kAtHome = 0.3f;
    _timer += step;
    // Draws the thrust to its base value, at 0.25 seconds by a quarter of the gap in each step.
    // From one second on it is back at the base each step, so the growing part no longer piles up.
    _cacheStrenght += (_forceStrenght - _cacheStrenght) * clamp01(_timer);
    // Home is the point given to the latest Init and doesn't follow the player. If the sword gets
    // pushed out of this range, it steers back.
    if (distance(object().position(), _beginPos) < kAtHome) {
        _rb->velocity = _rb->spin = {};
        return;
    }
    SteerTo(_beginPos, step);
    Thrust(GrowingThrust());
}

// --- Flight -----------------------------------------------------------------------------------------------

/// It turns at its full rate only after half a second.
void SwordItem::SteerTo(const Vector3& point, float step) {
    _timerA += step;
    const Quaternion wanted = Quaternion::lookRotation(point - object().position(), object().up());
    // The turn is counted per step, not per second: at most 15 degrees, after 0.1 seconds of
    // steering 15 * 0.2 = 3.
    object().setRotation(rotateTowards(object().rotation(), wanted, _maxAnglePerFame * clamp01(2 * _timerA)));
}

void SwordItem::Thrust(float more) {
    // The gain stays in the stored thrust, so repeated calls speed the sword up more and more.
    _cacheStrenght += more;
    _rb->push(object().forward() * _cacheStrenght, _forceMode);
}

float SwordItem::GrowingThrust() const {
    // With a growth of 100 this is 50 after half a second and stops at 200 from two seconds on.
    return _strenghtIncreMul * std::min(_timer, 2.0f);
}

void SwordItem::Spin() {
    _rb->twistOwn({_torqueForce * _torque.x, _torqueForce * _torque.y, 0}, _forceMode);
}

void SwordItem::ShowState() {
    if (ren && _sm->cur_state < DebugColor.size()) ren->values.set("_Color0", DebugColor[_sm->cur_state]);
}

// --- Zombies ----------------------------------------------------------------------------------------------

void SwordItem::OnTargetDead() {
    const Handle<RovivuBase> next = Casts::RandomLivingRovivu();
    if (!next) return Idle();
    // Both are replaced, or an overshoot under way would come back to the dead zombie.
    _cacheTarget = _currentTarget = next;
}

void SwordItem::triggerEntered(Collider& other) {
    const Handle<RovivuBase> zombie = other.object().componentUpwards<RovivuBase>();
    // Touches before the first Init are ignored, as there is no player to credit.
    if (IsAlive(zombie) && playerController) DoDmgToZb(zombie);
}

void SwordItem::DoDmgToZb(const Handle<RovivuBase>& zombie) {
    constexpr float kImpactShown = 1;
    const Vector3 aim = Spawned::AimPointOf(zombie);
    BulletDamage hit =
        SkillHitOn(*zombie, playerController, zombie->BeingCC() ? dmg * double(_ccDmgRate) : dmg,
                   DamageType::SwordMaster);
    hit.beHitPart = SlashedPart();
    hit.dir = object().position() - aim;
    DealSkillHit(*zombie, hit);
    Casts::ShowFor(*playerController->gun, _impactFx, aim, kImpactShown);
}

DESCRIBE_ENUM(Push, Force, Acceleration, Impulse, VelocityChange);

DESCRIBE(SwordItem, Component) {
    FIELDS(_impactFx, _ccDmgRate, _forceStrenght, _strenghtIncreMul, _maxAnglePerFame, _backToTargetTime,
           _torqueForce, _forceMode, _colliForceReducerate, _rb, _rbMass, _rbDrag, _rbAgularDrag, ren,
           DebugColor);
}

}  // namespace QProject
