/*
 * Runs a thrown object through repeated throws: armed in a hand, released, moved along a planned
 * path, ended by arrival or by shots, then armed again. Create clears the last throw and puts the
 * parts back, so it has to come before each release. The long RovivuThrow stores a Flight that
 * frame() advances until ReachPlayer, while Behit lowers the hit points and leaves the ending to a
 * later frame. OBDead is where arrival in flight and a deadly hit meet: it clears the state,
 * removes the marker, breaks the object and tells the listeners last. Two session-wide lists hold
 * the objects, and destroyed() takes each one out again.
 */
#include "zombies/thrown/OBThrowByRovivu.h"

#include <cmath>

#include "battle/IEnemyTarget.h"
#include "battle/effects/DestroyThisTimed.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Easing.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "services/platform/AutoDetectCountry.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Measures.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/normal/Leap.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/RovivuObjectBlocker.h"

namespace QProject {

namespace {

struct ThrownThings {
    OBThrowByRovivu::Things flying, all;
};

Handle<RovivuPoolManager> PoolOfThrown() {
    return QSystem::instance()->RovivuPool();
}

}  // namespace

OBThrowByRovivu::Things& OBThrowByRovivu::CurActivated() {
    return sessionState<ThrownThings>().flying;
}

OBThrowByRovivu::Things& OBThrowByRovivu::obthrows() {
    return sessionState<ThrownThings>().all;
}

void OBThrowByRovivu::created() {
    markpoint = object().findDeep("markpoint");
    ShowMarkPoint(false);
}

void OBThrowByRovivu::started() {
    obthrows().add(this);
}

void OBThrowByRovivu::destroyed() {
    // Entries whose object is already gone are swept out along with this one.
    const auto isGone = [this](const Handle<OBThrowByRovivu>& thing) {
        return !thing || thing.get() == this;
    };
    obthrows().removeWhere(isGone);
    CurActivated().removeWhere(isGone);
}

// --- In the hand ------------------------------------------------------------------------------------------

void OBThrowByRovivu::PlaceIn(const Handle<SceneObject>& hand) {
    object().setParent(hand);
    object().setLocalPosition({});
    object().setLocalRotation({});
}

// Must leave nothing of the previous throw behind, because the same object is armed many times.
// Hit points, damage and model are taken from the arguments and the thrower as they are now.
void OBThrowByRovivu::Create(const Handle<RovivuBase>& attacker, double hitPoints, bool unbreakable) {
    if (RandomAmplitudeMove != kNoWobble) {
        // With an amplitude of 3, least is 2 and each component lands between 2 and 4. late()
        // drops the y component, so only x and z show.
        const float least = RandomAmplitudeMove - 1;
        for (float* way : {&originMoveVec.x, &originMoveVec.y, &originMoveVec.z}) {
            *way = least + gameRandom().range(0.0f, least);
        }
    }
    // The authored pose can be read only before the first flight moves anything, so it is cached
    // once. Filling the list once also keeps resetObjectPositions matched by index to
    // resetObjects.
    if (!isInit) {
        isInit = true;
        cacheStartPos = obThrow->localPosition();
        cacheStartRot = obThrow->localEulerAngles();
        for (const Handle<SceneObject>& part : resetObjects) resetObjectPositions.add(part->localPosition());
    }
    // An old flight that is still on would let the next frame() pull the object out of the hand.
    flight = {};
    BreakMarker();  // it may still have been on its way
    CurActivated().remove(this);
    // After a drop or a physical break the body is still driven by physics; it has to be kinematic
    // again before its parts are put back.
    SetLoose(false);
    for (int i = 0; i < resetObjects.size(); ++i) resetObjects[i]->setLocalPosition(resetObjectPositions[i]);
    obThrow->setLocalPosition(cacheStartPos);
    obThrow->setLocalEulerAngles(cacheStartRot);

    isActive = true;
    // With cankill off, hits show their number and impact but take no health. Only the throw with
    // a flight turns it on.
    HasThrown = isDead = isDropped = cankill = reach = false;
    isUnbreakable = unbreakable;
    lastPointBeHit = {};
    killedIn = -1;
    rovivu = attacker;
    health = currentHealth = hitPoints;
    model =
        attacker->rovivuConfig ? RovivuModel(attacker->rovivuConfig->rovivuType) : attacker->ROVIVU_TYPE();
    damage = attacker->damage;

    // The collider may sit on the body or on the part inside it. It stays off in the hand and is
    // switched on at release.
    fast = obThrow->component<FastCollider>();
    if (!fast && subObThrow) fast = subObThrow->component<FastCollider>();
    if (fast) fast->isActive = false;
    // Undoes the hiding that Break or frame() did at the end of the last throw.
    object().setActiveOfAll(true);
    ShowMarkPoint(false);
}

// --- In the air -------------------------------------------------------------------------------------------

void OBThrowByRovivu::RovivuThrow(const Handle<IEnemyTarget>& target) {
    player = target;
    HasThrown = isActive = true;
    isDead = false;
    if (fast) fast->isActive = true;
    ShowMarkPoint(true);
}

void OBThrowByRovivu::RovivuThrow(const Handle<IEnemyTarget>& target, const Vector3& fromPoint,
                                  const Vector3& toPoint) {
    // The order matters from here on: the object leaves the hand, then takes its start position
    // and rotation, and only then does PlanFlight record where the body is.
    cacheFromPoint = fromPoint;
    cacheToPoint = toPoint;
    // A jump places the body by world points, so the offset of the body inside its root is added
    // only for the other paths.
    const Vector3 aim = toPoint + vectorOffset_Target + (useDOJump ? Vector3() : obThrow->localPosition());
    RovivuThrow(target);
    cankill = true;
    object().setParent(PoolOfThrown()->object());
    object().setPosition(cacheFromPoint);
    obThrow->setLocalEulerAngles(cacheStartRot);
    PlanFlight(cacheFromPoint, aim);
    if (useXAxis) {
        // The side is level and at right angles to the way. For a way along +z, up gives (1, 0, 0)
        // and down gives (-1, 0, 0). It is turned into local space because Fly adds it to a local
        // position.
        const Vector3 side = cross(useXLeft ? Vector3::up() : Vector3::down(), aim - cacheFromPoint);
        cacheVec = object().directionToLocal(side.normalized());
    }
    ShowMarker();
}

// Splits the flight into climb, level stretch and fall. A stone going 20 m at speed 10 takes 2 s:
// 0.5 up, 0.5 level, 1 down. Its height is 20 * amountY / 50, so longer throws rise higher.
void OBThrowByRovivu::PlanFlight(const Vector3& fromPoint, const Vector3& aim) {
    constexpr float kHugeFrom = 5;     // its scale; such a one flies twice as fast
    constexpr float kHeavyArcAt = 50;  // metres of way at which stones rise by `amountY`
    constexpr float kFarBelow = 2.5f;  // metres, from which the way down is arc enough
    constexpr float kRisePerMetre = 0.1f;
    const Vector3 way = aim - fromPoint;
    // At a scale of 5 or more those 20 m take 1 s instead of 2.
    const float time = way.length() / (object().localScale().x >= kHugeFrom ? 2 * speed : speed);

    flight = {};
    flight.isOn = true;
    flight.timeThrow = flight.time1 = time;
    flight.aim = aim;
    flight.desP = aim + Vector3::down() * amouttYDown;
    // Taken before the first step, these are the fixed ends from which the jump and the turning
    // are blended.
    flight.bodyFrom = obThrow->position();
    flight.bodyRotation = obThrow->rotation();
    if (type == ObjectThrowType::Stone || type == ObjectThrowType::Container) {
        flight.timeUp = flight.timeStill = time * 0.25f;
        flight.height = way.length() * amountY / kHeavyArcAt;
    } else if (-way.y < kFarBelow) {
        flight.timeUp = time * 0.35f;
        // Height counts from the start point, so a higher target lifts the top as well. With 20 m
        // of level way, a target 2 m up and amountY 1, it is 2 + 2 + 1 = 5, which is 3 m above the
        // target.
        flight.height = way.withY(0).length() * kRisePerMetre + way.y + amountY;
    } else {
        // For a target 2.5 m or more below, the climb is only amountY and ends after a fifth of
        // the time.
        flight.timeUp = time * 0.2f;
        flight.height = amountY;
    }
    // The fall gets whatever is left, so the three stretches add up to the whole time.
    flight.timeDown = time - flight.timeUp - flight.timeStill;
    if (!isUnbreakable) return;
    for (float* halved : {&flight.time1, &flight.timeUp, &flight.timeDown, &flight.height}) *halved /= 2;
}

/// Up at an even pace, level for a while, then down ever faster.
float OBThrowByRovivu::HeightOnArc() const {
    const float top = cacheFromPoint.y + flight.height;
    // Negative during the climb and the level stretch. With stretches of 0.5, 0.5 and 1 s, an
    // elapsed 1.5 gives 0.5: half of the fall's time, but only about 29% of its drop, because
    // InSine starts slowly.
    const float falling = flight.elapsed - flight.timeUp - flight.timeStill;
    if (falling < 0) return mix(cacheFromPoint.y, top, ShareOf(flight.elapsed, flight.timeUp));
    return mix(top, flight.desP.y, ease(Easing::InSine, ShareOf(falling, flight.timeDown)));
}

// The root goes in a straight line and the body is placed relative to that. The root has to move
// first, since moving it carries the body along and would spoil a place already set.
void OBThrowByRovivu::Fly(float delta) {
    flight.elapsed += delta * speedTweener;
    const float share = ShareOf(flight.elapsed, flight.time1);
    object().setPosition(lerp(cacheFromPoint, flight.aim, share));
    if (useXAxis) {
        // A swerve replaces the height arc: the body stays beside the straight line of the root,
        // as far out as the curve says.
        const float aside = xAxisCurve.evaluate(ShareOf(flight.elapsed, flight.timeThrow)) * xAmountMul;
        obThrow->setLocalPosition(cacheStartPos + cacheVec * aside);
    } else {
        // For Queen2024 a jumpPower of 2 and a RandomFrequenMove of 1.5 make 2.5.
        const float power = jumpPower + (model == RovivuModel::Queen2024 ? RandomFrequenMove - 1 : 0);
        const Leap jump = {flight.bodyFrom, flight.desP, Vector3::up() * power};
        // The arc changes only the height and keeps the x and z that come from the root. Either
        // way the body turns from its rotation at launch to none at arrival.
        obThrow->place(useDOJump ? jump.PlaceAt(share) : obThrow->position().withY(HeightOnArc()),
                       slerp(flight.bodyRotation, Quaternion::identity(), share));
    }
    if (share >= 1) ReachPlayer();
}

void OBThrowByRovivu::frame() {
    // A deadly hit in frame 100 ends the object in frame 101 at the earliest, so further hits in
    // frame 100 still find it active.
    if (killedIn >= 0 && clock().frameNumber() > killedIn) {
        Happening::Tell(HappeningKind::Thrown, enumName(type));
        return OBDead();
    }
    // Written anew each frame, so for a boss's throw a value from SlowMotion does not last.
    if (rovivu && rovivu->IsBoss()) speedTweener = rovivu->animSpeed;
    if (flight.isOn) Fly(TimeScaleManager::ScaleDeltaTime());
    PlaceMarkPoint();
    if (_weakpoint) _weakpoint->object().setPosition(EffectPlace());

    // This also serves throws without a flight, which have no share of the way to complete. If Fly
    // has just arrived, isDead already rules out a second arrival.
    if (_useTrueDistance && HasThrown && !isDead && player && player->GetTransform() &&
        distance(obThrow->position(), player->GetTransform()->position()) < _minDistanceToReach) {
        ReachPlayer();
    }
    // A flight under way is allowed to finish even if its thrower is gone. An object that was
    // never armed is left alone.
    const bool isLeftBehind = isInit && !flight.isOn && (!rovivu || rovivu->isDespawned);
    if (isLeftBehind) {
        isActive = false;
        object().setActive(false);
    }
}

void OBThrowByRovivu::late() {
    constexpr float kCalmStart = 2;  // metres
    if (RandomAmplitudeMove == kNoWobble || !subObThrow) return;
    // The wobble follows the progress toward the target, not time. On a 20 m way with 7 m flown
    // the curve is read at (7 - 2) / 20 = 0.25, and the first 2 m stay at its start. A way of zero
    // length reads the start too, which avoids dividing by zero.
    const float whole = distance(cacheFromPoint, cacheToPoint);
    const float flown = whole - distance(obThrow->position(), cacheToPoint);
    const float swing = std::sin(RandomFrequenMove * TimeScaleManager::ScaledTime()) *
                        RandomAffectedCurve.evaluate(whole > 0 ? clamp01((flown - kCalmStart) / whole) : 0);
    // Only the inner part moves, so the wobble does not disturb the body's position from which the
    // progress is measured.
    subObThrow->setLocalPosition(originMoveVec.withY(0) * swing);
}

void OBThrowByRovivu::SlowMotion(float newSpeed) {
    log::info(format("SlowMotion {0} {1}", object().name(), newSpeed));
    speedTweener = newSpeed;
}

// --- Its marks --------------------------------------------------------------------------------------------

void OBThrowByRovivu::ShowMarker() {
    if (!_baseWeakpoint) return;
    const Handle<Pool> pool = PoolOfThrown()->Pool;
    const Handle<SceneObject> marker = pool->take(_baseWeakpoint->object(), Vector3());
    _weakpoint = marker->component<WeakpointUI>();
    _weakpoint->Init(nullptr, RovivuPart::Stone, pool);
    _weakpoint->SetState(WeakpointUI::State::Green);
    marker->setParent(customWeakpointParent ? customWeakpointParent : Handle<SceneObject>(object()));
    marker->setLocalScale(Vector3::one() * _weakpointScale);
}

/// It goes back to the pool by itself, which it couldn't from below a hidden object.
void OBThrowByRovivu::BreakMarker() {
    if (!_weakpoint) return;
    _weakpoint->object().setParent(PoolOfThrown()->Pool->object());
    _weakpoint->Break();
    // Several endings can follow one another in the same throw; with the handle cleared, the later
    // ones do nothing here.
    _weakpoint = nullptr;
}

void OBThrowByRovivu::ShowMarkPoint(bool isShown) {
    if (markpoint) markpoint->setActive(isShown);
}

void OBThrowByRovivu::PlaceMarkPoint() {
    // In the hand and after a break the collider is off, so the mark point is left as it is.
    if (!markpoint || !fast || !fast->isActive || fast->colliderNodes.empty()) return;
    ShowMarkPoint(isActive);
    markpoint->setPosition(fast->colliderNodes.first().GetWorldCenter());
    // The mark point is turned to the camera only when the target is the main player.
    const Handle<Camera> camera = player && player->IsMain() ? player->GetMainCamera() : nullptr;
    if (camera) markpoint->setForward(camera->object().forward());
}

Vector3 OBThrowByRovivu::EffectPlace() const {
    return (posEffect ? posEffect : obThrow)->position();
}

// --- At its target ----------------------------------------------------------------------------------------

void OBThrowByRovivu::ReachPlayer() {
    // Both the end of the flight and the distance check lead here, and one throw may arrive only
    // once.
    if (reach) return;
    reach = true;
    flight.isOn = false;
    // An obstacle that the thrower is busy with takes the damage in place of the player.
    if (const Handle<ObstacleBase> obstacle = rovivu ? rovivu->curObs : nullptr) {
        if (obstacle->State == ObstacleState::Down) {
            rovivu->curObs = nullptr;
        } else {
            obstacle->AttackByRovivu(damage);
        }
    } else if (currentHealth >= 0 && !isDead) {
        HitTarget();
    }
    OBDead();
}

// For a throw carried by a clip. It does not go through Break, so the object stays visible, and
// with isActive off further hits are ignored.
void OBThrowByRovivu::ReachPlayerAndMakeDamage() {
    HitTarget();
    reach = true;
    Die();
    BreakMarker();
    TellDeath();
}

void OBThrowByRovivu::HitTarget() {
    if (!player) return;
    if (rovivu) rovivu->hasAttackPlayer = true;
    player->BeHit(damage, model, rovivu, false);
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss;
    if (isRaid && type == ObjectThrowType::Stone && model == RovivuModel::RockyRaidboss) {
        const auto dust = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(EffectID::RB_PlayerRockHit));
        if (dust) dust->place(object().position(), Quaternion::identity());
    }
    // Comes after the damage, so a listener sees the hit already dealt.
    if (OnHitTarget) OnHitTarget(this);
}

// --- Hits -------------------------------------------------------------------------------------------------

void OBThrowByRovivu::Behit(const Vector3& point, double hitDamage, DamageType damageType,
                            const Handle<IShowDmgTarget>& target, bool powerFirstBullet) {
    constexpr int kCracks = 3;
    if (!isActive) return;
    const Handle<PlayerController> shooter = QSystem::instance()->state.player;
    if (powerFirstBullet && shooter && shooter->gun) {
        // The gun's own figure replaces the damage passed in, for the displayed number as well as
        // for the hit points.
        hitDamage = shooter->gun->TriggerPowerFirstBullet(hitDamage, this);
        damageType = DamageType::DeathRose;
    }
    GuiManager::ShowDamage(hitDamage, damageType, point, false, false,
                           target ? target : Handle<IShowDmgTarget>(this));
    // Remembered even if the hit takes no health, because the break effect and the physical push
    // start from this point.
    lastPointBeHit = point;
    ShowImpact(point);
    if (!cankill || isUnbreakable) return;

    currentHealth -= hitDamage;
    // Later hits in the same frame must not move the frame of death.
    if (currentHealth <= 0 && killedIn < 0) killedIn = clock().frameNumber();
    if (!_weakpoint) return;
    // With health 100 and 60 left, lost is 0.4 and the stage is int(1.2) + 1 = 2. Stages run from
    // 1 to 4, the last when no hit points remain. Taking 1 outright keeps excess damage from going
    // past that.
    const double lost = currentHealth > 0 ? (health - currentHealth) / health : 1;
    _weakpoint->SetBreak(int(lost * kCracks) + 1);
    _weakpoint->SetStartColor(float(lost));
}

void OBThrowByRovivu::ShowImpact(const Vector3& point) {
    if (type == ObjectThrowType::Container) {
        const auto sparks = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(EffectID::GunHitIron));
        if (!sparks) return;
        sparks->setPosition(point);
        if (const auto timed = sparks->component<DestroyThisTimed>()) timed->SetTarget(object());
    } else if (const auto effects = ParticleEffects::instance(); effects && type == ObjectThrowType::Stone) {
        // The scene has only one: below the stone it would vanish with that.
        ParticleEffects::EmitAt(effects->effBulletHitGround_01, point);
    }
}

// Also called by RovivuThrowHelper when the trigger belongs to the body and not to the root.
void OBThrowByRovivu::triggerEntered(Collider& other) {
    constexpr double kBlockerDamage = 10000;
    if (other.object().tag() != QDefine::RovivuObjectBlockerTag) return;
    const auto blocker = other.object().component<RovivuObjectBlocker>();
    const Vector3 place = object().position();
    if (blocker && blocker->IsHit(place) && blocker->Type == RovivuObjectBlocker::BlockerType::Destroy) {
        // Goes through the ordinary hit, so an unbreakable object or one not yet in flight is not
        // stopped. One with 15000 hit points left would go on with 5000.
        Behit(place, kBlockerDamage, DamageType::Normal, nullptr, false);
    }
}

// --- Its ends ---------------------------------------------------------------------------------------------

void OBThrowByRovivu::Die() {
    // State shared by all endings. It leaves cankill alone, because OBDead still has to read it
    // afterwards.
    CurActivated().remove(this);
    isActive = false;
    isDead = true;
    // Without this, frame() would end the object a second time.
    killedIn = -1;
    ShowMarkPoint(false);
}

void OBThrowByRovivu::TellDeath() {
    if (OnDead) OnDead(this);
}

void OBThrowByRovivu::OBDead() {
    Die();
    BreakMarker();
    // If cankill is off there was no flight, so the thrower's attack is called off and nothing
    // breaks.
    if (cankill) {
        Break();
    } else if (rovivu) {
        rovivu->OnWeaponCancel();
    }
    PlayDeathSound();
    // Last, so that a listener finds the object completely finished.
    TellDeath();
}

void OBThrowByRovivu::OBDead2() {
    Die();
    PlayDeathSound();
    TellDeath();
}

// Does not ask cankill, so it breaks an object in the hand too. It plays no death sound and does
// not cancel the thrower's attack.
void OBThrowByRovivu::DeadImmediate() {
    Die();
    BreakMarker();
    Break();
    TellDeath();
}

void OBThrowByRovivu::Break() {
    flight.isOn = false;
    if (fast) fast->isActive = false;
    // A container is not hidden; it is knocked away and stays lying there.
    if (type == ObjectThrowType::Container) return DestroyByPhysic();
    if (!object().isActiveSelf()) return;  // it is broken already
    // Everything below the root is hidden first; the break effects are separate objects and stay
    // visible.
    object().setActiveOfAll(false);
    ShowBreak();
}

void OBThrowByRovivu::ShowBreak() {
    if (_baseDestroyFx) {
        const Handle<SceneObject> effect = PoolOfThrown()->Pool->take(_baseDestroyFx, obThrow->position());
        // Cleared after use, so the next throw needs a new SetDestroyFx. The path used further
        // down stays set.
        _baseDestroyFx = nullptr;
        if (OnDestroyFxShow)
            OnDestroyFxShow(effect, lastPointBeHit == Vector3() ? EffectPlace() : lastPointBeHit);
    }
    if (!_baseDestroyFxStr.empty()) {
        if (const auto effect = EffectPoolManager::SpawnEff(_baseDestroyFxStr)) {
            effect->setPosition(obThrow->position());
        }
    }
    // An effect still showing from an earlier break is not doubled.
    if (nameEffectDestroyed.empty() || (goEff && goEff->isActive()) || AutoDetectCountry::IsKR()) return;
    goEff = EffectPoolManager::SpawnEff(nameEffectDestroyed);
    if (!goEff) return;
    goEff->setLocalScale(EffectScaleOf(object()));
    goEff->setPosition(EffectPlace());
}

void OBThrowByRovivu::PlayDeathSound() const {
    if (type != ObjectThrowType::Stone) return;
    if (model == RovivuModel::Rocky2022) SoundManager::PlayAudio2D(EffectID::Rock_Breaking);
    if (model == RovivuModel::Sailor2022) SoundManager::PlayAudio2D(EffectID::Barrel_Explosion);
}

// The root's own body goes first; the visible part is asked only if the root has none.
Handle<Body> OBThrowByRovivu::RigidBody() const {
    const Handle<Body> own = object().component<Body>();
    return own ? own : obThrow->component<Body>();
}

/// A loose one falls and comes to lie on the ground; any other passes through everything.
void OBThrowByRovivu::SetLoose(bool isLoose) {
    const Handle<Body> body = RigidBody();
    if (!body) return;
    body->setKinematic(!isLoose);
    // As a trigger it reports touches without being stopped by them, which triggerEntered depends
    // on in flight.
    if (const auto collider = obThrow->component<Collider>()) collider->setTrigger(!isLoose);
}

Handle<Body> OBThrowByRovivu::Loosen() {
    // Has to leave the hand first, or it would go on following its parent.
    object().setParent(PoolOfThrown()->object());
    SetLoose(true);
    return RigidBody();
}

void OBThrowByRovivu::Drop() {
    // Makes IsHeld false, so the same object can be neither dropped again nor thrown.
    isDropped = true;
    if (const Handle<Body> body = Loosen()) body->pushAt(object().forward() * forceDrop, object().position());
}

void OBThrowByRovivu::DestroyByPhysic() {
    // The push leads away from the player, so without one there is no direction.
    if (!player) return;
    const Handle<Body> body = Loosen();
    if (!body) return;
    const bool wasHit = lastPointBeHit != Vector3();
    const Vector3 point = wasHit ? lastPointBeHit : object().position();
    const Vector3 away = (point - player->GetTransform()->position()).normalized();
    // With the defaults, a hit at (0, 1, 10) and the player at (0, 1, 0) push along +z with 100.
    // With no hit recorded the push is 500, at the root.
    body->pushAt(away * (wasHit ? forceDrop : forceDrop2), point);
}

void OBThrowByRovivu::DestroyMe() {
    destroy(&object());
}

using ObjectThrowType = OBThrowByRovivu::ObjectThrowType;
DESCRIBE_ENUM(ObjectThrowType, Stone, Poison, Anchor, Container);

// Lists the authored fields only; the state of a throw is set by Create and RovivuThrow.
DESCRIBE(OBThrowByRovivu, HittableObject) {
    FIELDS(type, obThrow, subObThrow, posEffect, resetObjects, nameEffectDestroyed, speed, amountY,
           amouttYDown, vectorOffset_Target, _useTrueDistance, _minDistanceToReach, forceDrop, forceDrop2,
           useXAxis, useXLeft, xAmountMul, xAxisCurve, useDOJump, jumpPower, RandomAmplitudeMove,
           RandomFrequenMove, RandomAffectedCurve, _baseWeakpoint, customWeakpointParent, _weakpointScale);
}

}  // namespace QProject
