/*
 * Runs three cards that end in a blast or a strike, each carried on by MyUpdate(). The bullet and
 * the rocket fly by FlyCardShot() until they arrive and then explode; the lightning strikes in
 * Init() and may repeat at the same place. Victims come from CardTargets, whose Hit() does the
 * damage. The bullet and the lightning ask CardSystemController for an awakened form, which can
 * carry the effect on.
 */
#include "meta/cards/effects/BlastCards.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/RovivuModel.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/CardTargets.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// One step of a straight flight; answers how far it still is.
float FlyCardShot(SceneObject& shot, const Vector3& goal, float step) {
    // A step that covers the rest of the way lands on the goal and gives 0: from 5 away, steps of
    // 2 leave 3, 1 and 0.
    shot.setForward(goal - shot.position());
    shot.setPosition(moveTowards(shot.position(), goal, step));
    return distance(shot.position(), goal);
}

void ShowCardBlast(const Handle<SceneObject>& blast, const Vector3& place) {
    blast->setPosition(place);
    blast->setActive(false);  // from its beginning
    blast->setActive(true);
}

}  // namespace

// --- The corpse -------------------------------------------------------------------------------------------

void CardActivity_ExplosiveHead::Init(const Handle<PlayerController>& owner,
                                      const Handle<RovivuBase>& corpse) {
    player = owner;
    zombie = corpse;
    CurTimeLive = 0;
    if (!player || !zombie || zombie->ROVIVU_TYPE() == RovivuModel::Humvee_1) return;
    CurTimeLive = TimeLive;
    const Handle<SceneObject> muzzle = player->gun ? player->gun->OBFire() : nullptr;
    const SceneObject& from = muzzle ? *muzzle : player->object();
    Owner->place(from.position(), from.rotation());
    Owner->setActive(true);
    Target->setActive(false);
    state = State::Move;
    // A step of no length turns the bullet towards the corpse before the first real update.
    MyUpdate(0);
}

void CardActivity_ExplosiveHead::MyUpdate(float seconds) {
    constexpr float kArrived = 0.01f;
    CardActivity::MyUpdate(seconds);
    if (state == State::Move && zombie) {
        if (FlyCardShot(*Owner, CardTargets::PartCentre(*zombie, TargetPart), Speed * seconds) < kArrived)
            Explode();
    } else if (state == State::Done) {
        // Reached in the update after the blast. Cleared first, so that one blast asks for the
        // awakened form only once.
        state = State::None;
        if (zombie && !zombie->IsBoss())
            CardSystemController::ActiveCardAwaken(CardStat::ExplosiveHead, player, zombie);
    }
}

void CardActivity_ExplosiveHead::Explode() {
    if (state != State::Move) return;
    Owner->setActive(false);
    // One that has survived must stay: the battle would wait for its death for ever.
    if (zombie->isDead() && zombie->object().isActive()) zombie->Despawn(true);
    // Without this, a blast that hurts nobody would leave the corpse here, and MyUpdate() would
    // awaken the card for it.
    zombie = nullptr;
    for (const Handle<RovivuBase>& each : CardTargets::Within(Owner->position(), Output0)) {
        CardTargets::Hit(player, each, Output1);
        zombie = each;
    }
    ShowCardBlast(Target, Owner->position());
    state = State::Done;
}

void CardActivity_ExplosiveHead::Despawn() {
    // Init() doesn't touch the state when it refuses a corpse, so a Done left over could still
    // start an awakening later.
    state = State::None;
    CardActivity::Despawn();
}

DESCRIBE(CardActivity_ExplosiveHead, CardActivity) {
    FIELDS(Speed);
}

// --- Lightning --------------------------------------------------------------------------------------------

void CardActivity_StrikeRandomRovivu::Init(const Handle<PlayerController>& owner,
                                           const Handle<RovivuBase>& shot) {
    player = owner;
    CurTimeLive = TimeLive;
    StandAt(player);
    counter = 0;
    time = 0;
    // The choice is made among all spawned zombies, which can include some that can't be affected;
    // Strike() hurts only the affectable ones around the place.
    CardTargets::Rovivus near = CardTargets::Spawned();
    near.removeWhere([&](const Handle<RovivuBase>& each) {
        return distance(each->object().position(), shot->object().position()) >= Radius;
    });
    if (near.empty()) return;
    const Handle<RovivuBase> struck = gameRandom().pick(near);
    Target->setPosition(struck->object().position());
    Strike();
    const auto awakened =
        CardSystemController::ActiveCardAwaken(CardStat::StrikeRandomRovivu, player, struck);
    if (!awakened) return;
    // Counts the strikes after the first one. An Output0 of 3.7 gives 3, and a TimeLive of 2 then
    // becomes a life of 6 seconds to hold them.
    time = int(awakened->Output0);
    CurTimeLive = TimeLive * float(time);
    delay = float(awakened->Output1);
}

void CardActivity_StrikeRandomRovivu::Strike() {
    ShowCardBlast(Target, Target->position());
    for (const Handle<RovivuBase>& each : CardTargets::Within(Target->position(), Output0))
        CardTargets::Hit(player, each, Output1);
    PlaySoundFX();
}

void CardActivity_StrikeRandomRovivu::MyUpdate(float seconds) {
    CardActivity::MyUpdate(seconds);
    if ((counter += seconds) < delay || time <= 0) return;
    // Drops the surplus, unlike the ticking cards: with a delay of 0.25, steps of 0.1 strike about
    // every 0.3 seconds.
    counter = 0;
    --time;
    Strike();
}

DESCRIBE(CardActivity_StrikeRandomRovivu, CardActivity) {
    FIELDS(Radius);
}

// --- The rocket -------------------------------------------------------------------------------------------

void CardActivity_UltraRocket::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) {
    constexpr float kAside = 3, kHeight = 3;
    player = owner;
    zombie = aim;
    // The flight has no time limit of its own; Explode() replaces this by the seconds that the
    // smoke needs.
    CurTimeLive = player && zombie ? kEndlessCardLife : 0;
    if (CurTimeLive == 0) return;
    StandAt(player);
    object().setForward(CardTargets::Level(player->object().forward()));
    Target->setLocalPosition({gameRandom().range(-kAside, kAside), kHeight, -1});
    Target->setActive(true);
    destination = zombie->object().position();
    EffExplosion->setActive(false);
    anim->setActive(false);
}

void CardActivity_UltraRocket::MyUpdate(float seconds) {
    constexpr float kArrived = 0.1f;
    CardActivity::MyUpdate(seconds);
    // The rocket's active flag tells the flight from the aftermath, in which just the remaining
    // life runs down.
    if (!Target->isActiveSelf()) return;
    // Once the zombie can't be affected any more, the rocket flies on to the last place known.
    if (CardTargets::IsAffectable(zombie))
        destination = CardTargets::PartCentre(*zombie, RovivuPart::BodyUpper);
    if (FlyCardShot(*Target, destination, Speed * seconds) < kArrived) Explode();
}

void CardActivity_UltraRocket::Explode() {
    constexpr float kSmokeSeconds = 3, kRagdollForce = 20000;
    CurTimeLive = kSmokeSeconds;
    Target->setActive(false);
    ShowCardBlast(EffExplosion, destination);
    anim->setActive(true);
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
    for (const Handle<RovivuBase>& each : CardTargets::Affectable()) {
        // The zombie aimed at needs no distance check: the rocket flies to its upper body, while
        // Range is measured to the position of its object. It must still be affectable, like the
        // others.
        if (each == zombie || distance(each->object().position(), Target->position()) < Range)
            CardTargets::Hit(player, each, Output0, kRagdollForce);
    }
}

DESCRIBE(CardActivity_UltraRocket, CardActivity) {
    FIELDS(EffExplosion, anim, Speed, Range);
}

}  // namespace QProject
