/*
 * Carries out the awakened forms of cards. One group does its work in Init(): it finds zombies
 * around the player through CardTargets and hits or stuns them at once. The other group derives
 * from TickingCardAwakenActivity, where Init() keeps the player and the zombie, and MyUpdate()
 * calls Tick() when an interval has passed. A tick hurts, heals or starts a further card through
 * CardSystemController. Visuals hung on another object are taken back in Despawn().
 */
#include "meta/cards/effects/AwakenedCards.h"

#include "battle/player/PlayerController.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/QDefine.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/BlastCards.h"
#include "meta/cards/effects/CardTargets.h"
#include "meta/cards/effects/ThrownCards.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

// --- At once ----------------------------------------------------------------------------------------------

void CardAwakenActivity_BodyShield::Init(const Handle<PlayerController>& player, const Handle<RovivuBase>&) {
    CurTimeLive = TimeLive;
    Owner->setPosition(CardTargets::FeetOf(*player));
    Owner->setForward(CardTargets::Level(player->object().forward()));
    Owner->setActive(true);
    playParticles(Owner);
    for (const Handle<RovivuBase>& zombie : CardTargets::Within(Owner->position(), Output0))
        CardTargets::Hit(player, zombie, Output1);
}

void CardAwakenActivity_Revival::Init(const Handle<PlayerController>& player, const Handle<RovivuBase>&) {
    CurTimeLive = TimeLive;
    for (const Handle<RovivuBase>& zombie : CardTargets::Within(player->object().position(), Output0))
        CardTargets::Hold(*zombie, Output1);
}

void CardAwakenActivity_ShieldUp::Init(const Handle<PlayerController>& player, const Handle<RovivuBase>&) {
    constexpr float kReach = 15, kAbove = 0.01f;
    CurTimeLive = TimeLive;
    const auto ground =
        physics().ray(player->object().position(), -Vector3::up(), kReach, QDefine::WallLayerMask);
    // The ray reaches 15 down; if it meets nothing, the point 1.7 under the player's position
    // serves instead. The mark lies 0.01 above either one, to keep it off the surface.
    const Vector3 mark = (ground ? ground->point : CardTargets::FeetOf(*player)) + Vector3::up() * kAbove;
    if (Owner) {
        Owner->setParent(player->mainCamera->object());
        Owner->place(mark, Quaternion::identity());
        Owner->setActive(true);
        playParticles(Owner);
    }
    for (const Handle<RovivuBase>& zombie : CardTargets::Within(mark, Output0))
        CardTargets::Hold(*zombie, Output1);
    player->ActiveCardShieldUpImmediate();
}

void CardAwakenActivity_ShieldUp::Despawn() {
    CurTimeLive = 0;
    // Init() hung the mark on the camera, where it would otherwise stay after the effect has
    // ended.
    if (Owner) Owner->setParent(object());
}

// --- Again and again --------------------------------------------------------------------------------------

void TickingCardAwakenActivity::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) {
    player = owner;
    zombie = aim;
    counter = 0;
    CurTimeLive = TimeLive;
}

void TickingCardAwakenActivity::MyUpdate(float seconds) {
    CurTimeLive -= seconds;
    if ((counter += seconds) < Interval()) return;
    // Keeps the surplus so that the pace doesn't drift: at an interval of 0.25, steps of 0.1 tick
    // at 0.3 and carry 0.05 on. One call ticks at most once, however long its step.
    counter -= Interval();
    if (player) Tick();
}

void CardAwakenActivity_ExplosiveHead::Tick() {
    const Handle<RovivuBase> victim = std::exchange(zombie, nullptr);  // once only
    if (!victim || !victim->object().isActive()) return;
    CardTargets::Kill(player, *victim);
    // Starts the normal card on the victim, then puts its bullet at the target part and explodes
    // it there, which skips the flight. Explode() acts only in the Move state, which the blast's
    // own Init() sets.
    const auto blast = CardSystemController::ActiveCardImmediate(CardStat::ExplosiveHead, player, victim)
                           .as<CardActivity_ExplosiveHead>();
    if (!blast) return;
    blast->Owner->setPosition(CardTargets::PartCentre(*victim, blast->TargetPart));
    blast->Explode();
}

void CardAwakenActivity_FireWall::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) {
    // Must come before the base Init(), which copies TimeLive to CurTimeLive.
    TimeLive = kEndlessCardLife;
    TickingCardAwakenActivity::Init(owner, aim);
    if (!Target) return;
    // Needs a zombie in `aim`. The flames hang on its upper body, or on the zombie as a whole if
    // it has no such part.
    const Handle<RovivuPartDetectOnHit> body = zombie->GetPart(RovivuPart::BodyUpper);
    Target->setParent(body ? body->object() : zombie->object());
    Target->setLocalPosition({});
    Target->setActive(true);
}

void CardAwakenActivity_FireWall::Tick() {
    const auto isAlive = [this] {
        return zombie && zombie->GetLivingState() == RovivuLivingState::ROVIVU_LIVING && !zombie->isDead();
    };
    if (isAlive()) CardTargets::Hurt(player, zombie, Output0);
    // Asked again because the burn itself may have killed it; the effect then ends now and not an
    // interval later.
    if (!isAlive()) CurTimeLive = 0;
}

void CardAwakenActivity_FireWall::Despawn() {
    CardActivity_FireWall::FireWallAwakenAffected().remove(zombie);
    CurTimeLive = 0;
    if (Target) Target->setParent(object());
}

void CardAwakenActivity_HealHP::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& aim) {
    TimeLive = kEndlessCardLife;
    TickingCardAwakenActivity::Init(owner, aim);
}

void CardAwakenActivity_HealHP::Tick() {
    player->PlusHeath(Output1);
}

void CardAwakenActivity_UltraRocket::Tick() {
    if (Output0 <= 0) return;
    // The stat itself is the counter: a value of 2 gives rockets after 0.25 and 0.5 seconds. A
    // count is spent even if the zombie has gone.
    --Output0;
    if (zombie) CardSystemController::ActiveCardImmediate(CardStat::UltraRocket, player, zombie);
}

DESCRIBE(CardAwakenActivity_BodyShield, CardAwakenActivity) {
    FIELDS(Owner);
}
DESCRIBE(CardAwakenActivity_Dodged, CardAwakenActivity) {}
DESCRIBE(CardAwakenActivity_GravityField, CardAwakenActivity) {}
DESCRIBE(CardAwakenActivity_Revival, CardAwakenActivity) {}
DESCRIBE(CardAwakenActivity_ShieldUp, CardAwakenActivity) {
    FIELDS(Owner);
}
DESCRIBE(CardAwakenActivity_ExplosiveHead, CardAwakenActivity) {}
DESCRIBE(CardAwakenActivity_FireWall, CardAwakenActivity) {
    FIELDS(Target);
}
DESCRIBE(CardAwakenActivity_HealHP, CardAwakenActivity) {}
DESCRIBE(CardAwakenActivity_UltraRocket, CardAwakenActivity) {}

}  // namespace QProject
