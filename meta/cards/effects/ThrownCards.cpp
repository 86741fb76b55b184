/*
 * Throws a bomb at the nearest zombie in view and leaves the effect of its landing to the derived
 * card. ThrownCardActivity::Init aims and starts the flight; MyUpdate notices its end, shows the
 * explosion and calls Land once. The gravity card does all its work in Land, while the fire wall
 * is set up there and then burns at intervals from its own MyUpdate. `isFlying` separates the two
 * phases, and the walls share one list of burning zombies for the session.
 */
#include "meta/cards/effects/ThrownCards.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "config/cards/ConfigCard.h"
#include "core/sound/SoundState.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/CardTargets.h"
#include "skills/ObliqueThrowing.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

// The ray starts 1 above the point, so a point right on the ground still finds it. Without ground
// within reach the point itself serves; either way the result lies 0.01 higher.
Vector3 GroundForBomb(const Vector3& point) {
    constexpr int kGroundLayer = 14;
    constexpr float kReach = 100, kAbove = 0.01f;
    const auto ground = physics().ray(point + Vector3::up(), -Vector3::up(), kReach, maskOf({kGroundLayer}));
    return (ground ? ground->point : point) + Vector3::up() * kAbove;
}

}  // namespace

// --- The throw --------------------------------------------------------------------------------------------

void ThrownCardActivity::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>&) {
    player = owner;
    SceneObject& bomb = ObliqueThrowing->object();
    for (const Handle<SceneObject>& part : {Explosive, Owner, Target}) {
        if (part) part->setActive(false);
    }
    const Handle<RovivuBase> aim = CardTargets::NearestInView(*player);
    isFlying = bool(aim);
    bomb.setActive(isFlying);
    // The length of the flight is left open, so the life is endless until the landing sets it to
    // `Output1`. With no zombie in view it is 0 and nothing is thrown.
    CurTimeLive = isFlying ? kEndlessCardLife : 0;
    if (!isFlying) return;

    StandAt(player);
    object().setForward(CardTargets::Level(player->object().forward()));
    const Vector3 hand = player->mainCamera->object().toWorld(GetLocalPosLeftRight());
    // Done for its `timeJump`: the throw to where the zombie stands now gives the flight time, and
    // the next line aims at where the zombie should be after that time.
    ObliqueThrowing->CalculateJumpTo(hand, GroundForBomb(aim->object().position()));
    ObliqueThrowing->Play(hand, GroundForBomb(aim->GetExtimatePositionByTime(ObliqueThrowing->timeJump)));
    Trail->clear();
    if (IsSoundEffectOn()) FireSource->play();
}

void ThrownCardActivity::MyUpdate(float seconds) {
    CardActivity::MyUpdate(seconds);
    // The throwing component being disabled is the sign that the bomb has landed.
    if (!isFlying || ObliqueThrowing->isEnabled()) return;
    isFlying = false;
    CurTimeLive = Output1;
    // Placed before Land is called, since the gravity card measures its radius from here.
    Explosive->place(ObliqueThrowing->des, Quaternion::identity());
    Explosive->setActive(true);
    playParticles(Explosive);
    Land();
}

void ThrownCardActivity::Despawn() {
    ObliqueThrowing->Despawn();
    CardActivity::Despawn();
}

DESCRIBE(ThrownCardActivity, CardActivity) {
    FIELDS(ObliqueThrowing, Trail, Explosive, FireSource);
}

// --- Gravity ----------------------------------------------------------------------------------------------

void CardActivity_GravityField::Land() {
    ObliqueThrowing->object().setActive(false);
    for (const Handle<RovivuBase>& zombie : CardTargets::Within(Explosive->position(), Radius)) {
        // Jumping zombies are not held, but they are still hurt or killed below.
        if (!zombie->IsJumping()) CardTargets::Hold(*zombie, Output1);
        // The awakening is asked for only if this zombie may die at once; otherwise the ordinary
        // damage applies.
        if (zombie->MayDieAtOnce() &&
            CardSystemController::ActiveCardAwaken(CardStat::GravityField, player, zombie)) {
            CardTargets::Kill(player, *zombie);
        } else {
            CardTargets::Hurt(player, zombie, Output0 * CardSystemController::GetDamageMultiply());
        }
    }
}

DESCRIBE(CardActivity_GravityField, ThrownCardActivity) {
    FIELDS(Radius);
}

// --- Fire -------------------------------------------------------------------------------------------------

List<Handle<RovivuBase>>& CardActivity_FireWall::FireWallAwakenAffected() {
    // Kept by the session and not by the wall, so a zombie lit by one wall is not lit again by
    // another.
    return sessionState<Lit>().zombies;
}

void CardActivity_FireWall::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) {
    // At 0 the first burn comes in the same update as the landing, instead of one interval later.
    counter = 0;
    Rocket->setActive(true);
    ThrownCardActivity::Init(owner, zombie);
}

void CardActivity_FireWall::Land() {
    Rocket->setActive(false);
    Owner->setPosition(Target->position());
    CardTargets::FaceLevel(*Owner, player->object().position());
    Owner->setActive(true);
    // Ends a burning sound left from an earlier throw before a new one starts. Two clips are
    // needed, one for the fire and one for its end.
    sound.stop();
    if (AudioSource && audioClips.size() >= 2) sound = start(PlayBurning());
}

void CardActivity_FireWall::MyUpdate(float seconds) {
    ThrownCardActivity::MyUpdate(seconds);
    if (isFlying) return;
    if (CurTimeLive < Output1 - 1) Target->setActive(false);  // its trail has faded
    if ((counter -= seconds) > 0) return;
    // Adding keeps the rhythm when a frame runs over: with an interval of 0.5 and the counter at
    // -0.02, the next burn is due in 0.48 seconds.
    counter += Interval;
    Burn();
}

bool CardActivity_FireWall::IsInWall(const Vector3& point) const {
    // Measured in the collider's own space, so the box test holds however the wall is turned. A
    // point on the edge counts as inside: with a width of 4, x may be from -2 to 2 around the
    // centre.
    const Vector3 off = MyCollider->object().toLocal(point) - MyCollider->center(),
                  half = MyCollider->size() / 2;
    return std::abs(off.x) <= half.x && std::abs(off.y) <= half.y && std::abs(off.z) <= half.z;
}

void CardActivity_FireWall::Burn() {
    List<Handle<RovivuBase>>& lit = FireWallAwakenAffected();
    // Zombies that can no longer be affected leave the list first, so one that comes back later
    // can be lit again.
    lit.removeWhere([](const Handle<RovivuBase>& zombie) { return !CardTargets::IsAffectable(zombie); });
    const double damage = Output0 * CardSystemController::GetDamageMultiply();
    for (const Handle<RovivuBase>& zombie : CardTargets::Affectable()) {
        if (!IsInWall(zombie->object().position()) || !CardTargets::Hurt(player, zombie, damage)) continue;
        if (lit.contains(zombie)) continue;
        if (const auto flames = CardSystemController::ActiveCardAwaken(CardStat::FireWall, player, zombie)) {
            // The awakened value is a share of the wall's damage: 0.2 with a damage of 50 gives
            // 10. The check of `lit` above keeps the flames from being started twice on one
            // zombie.
            flames->Output0 *= damage;
            lit.add(zombie);
        }
    }
}

Routine CardActivity_FireWall::PlayBurning() {
    constexpr float kDyingDown = 1.5f;  // seconds
    AudioSource->setClip(audioClips[0]);
    AudioSource->loops = true;
    PlaySoundFX();
    while (CurTimeLive > kDyingDown) co_await nextFrame();
    // The closing clip must not repeat, so looping ends before it starts.
    AudioSource->loops = false;
    AudioSource->setClip(audioClips[1]);
    PlaySoundFX();
}

void CardActivity_FireWall::Despawn() {
    // The routine waits on this effect's life and would otherwise go on to play the closing clip
    // after the despawn.
    sound.stop();
    ThrownCardActivity::Despawn();
}

DESCRIBE(CardActivity_FireWall, ThrownCardActivity) {
    FIELDS(audioClips, Interval, MyCollider, Rocket);
}

}  // namespace QProject
