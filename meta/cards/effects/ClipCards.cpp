/*
 * Runs the cards that work on a gun's clip or its first bullets. A plain clip card sets itself an
 * endless life, and the gun is left to end it. The ice card keeps a list of the zombies it has
 * frozen: TriggerIceBullet fills it, MyUpdate counts it down, and Thaw empties it and deals the
 * damage, also on Despawn. The first-bullet card counts shots in ExtraCall, while
 * TriggerPowerFirstBullet remembers which targets the present bullet has met.
 */
#include "meta/cards/effects/ClipCards.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/Skill_Type.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/CardTargets.h"
#include "zombies/RovivuBase.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

void ClipCardActivity::Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) {
    // Set ahead of the base Init, so that it already starts with the endless life.
    TimeLive = kEndlessCardLife;
    CardActivity::Init(player, zombie);
}

DESCRIBE(ClipCardActivity, CardActivity) {}
DESCRIBE(CardActivity_DoubleClipSize, ClipCardActivity) {}
DESCRIBE(CardActivity_DoubleCritChangeInClipSize, ClipCardActivity) {}
DESCRIBE(CardActivity_DoubleCritDamageInClipSize, ClipCardActivity) {}
DESCRIBE(CardActivity_DoubleDamageInClipSize, ClipCardActivity) {}

// --- Ice --------------------------------------------------------------------------------------------------

void CardActivity_IceBullet::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) {
    player = owner;
    ClipCardActivity::Init(owner, zombie);
    if (CardSystemController::ActiveCardAwaken(CardStat::IceBullet) == 0) return;
    // An awakened card freezes the zombies that are already out, without a bullet;
    // TriggerIceBullet sorts out those it must not touch.
    for (const Handle<RovivuBase>& each : CardTargets::Spawned()) TriggerIceBullet(each);
}

void CardActivity_IceBullet::TriggerIceBullet(const Handle<RovivuBase>& zombie) {
    if (!CardTargets::IsAffectable(zombie) || zombie->CCImmune() || zombie->IsJumping()) return;
    // A second hit neither stacks nor prolongs the freeze: with `Output0` at 3, a zombie hit again
    // after 2 seconds still thaws after 3.
    if (frozen.find([&](const Frozen& each) { return each.zombie == zombie; })) return;
    zombie->FreezeRovivu("ice", nullptr);
    if (zombie->rovivuSbApEffControl) zombie->rovivuSbApEffControl->ActiveEffect(Skill_Type::Ice);
    frozen.add({zombie, Output0});
}

void CardActivity_IceBullet::MyUpdate(float seconds) {
    CardActivity::MyUpdate(seconds);
    // The pool may send a dead one out again, as another zombie.
    frozen.removeWhere([](const Frozen& each) { return !each.zombie || each.zombie->isDead(); });
    // Goes backwards because Thaw removes entry i, which moves the later ones down; those have
    // been visited already.
    for (int i = frozen.size() - 1; i >= 0; --i) {
        if ((frozen[i].seconds -= seconds) <= 0) Thaw(i);
    }
}

void CardActivity_IceBullet::Thaw(int index) {
    // A copy, not a reference, since the entry is removed on the next line. The removal comes
    // before the early return, or the loop in Despawn would never end on a dead zombie.
    const Handle<RovivuBase> zombie = frozen[index].zombie;
    frozen.removeAt(index);
    if (!zombie || zombie->isDead() || !zombie->object().isActive()) return;
    zombie->UnfreezeRovivu("ice");
    if (zombie->rovivuSbApEffControl) zombie->rovivuSbApEffControl->DeActiveEffect(Skill_Type::Ice);
    CardTargets::Hit(player, zombie, Output1);
}

// Zombies still frozen are thawed and hurt here, because no further update would count them down.
void CardActivity_IceBullet::Despawn() {
    CardActivity::Despawn();
    while (!frozen.empty()) Thaw(frozen.size() - 1);
}

DESCRIBE(CardActivity_IceBullet, ClipCardActivity) {}

// --- The first bullet -------------------------------------------------------------------------------------

void CardActivity_PowerFirstBullet::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>&) {
    player = owner;
    hit.clear();
    Played = false;
    CurTimeLive = TimeLive;
    StandAt(player);
    if (const Handle<GunController> gun = player->gun) {
        // An entry goes only if it still points to this effect; another card's entry in the same
        // dictionaries stays.
        for (auto* cards : {&gun->DicIsPowerFirstBullet, &gun->DicIsPowerFirstBulletLeft}) {
            for (const int id : cards->keys()) {
                if (cards->at(id).get() == this) cards->remove(id);  // from its last life, in another gun
            }
        }
    }
    const Handle<SceneObject> muzzle = player->gun ? player->gun->OBFire() : nullptr;
    for (const Handle<SceneObject>& part : {Owner, Target, TargetOne}) {
        if (!part || !muzzle) continue;
        // The parts hang beside the muzzle and so move with the gun. Only Owner shows at first;
        // the two flashes wait for ExtraCall.
        part->setParent(muzzle->parent());
        part->setLocalPosition({});
        part->setActiveOfAll(part == Owner);
    }
    TurnAsCamera();
    playParticles(Owner);
    PlaySoundFX();
    time_ = int(CardSystemController::ActiveCardAwaken(CardStat::PowerFirstBullet));
}

void CardActivity_PowerFirstBullet::MyUpdate(float seconds) {
    CardActivity::MyUpdate(seconds);
    TurnAsCamera();
}

// The parts are children of the gun and would turn with it, so their rotation is set to the
// camera's again on every update.
void CardActivity_PowerFirstBullet::TurnAsCamera() {
    if (!player || !player->mainCamera) return;
    for (const Handle<SceneObject>& part : {Owner, Target, TargetOne}) {
        if (part) part->setRotation(player->mainCamera->object().rotation());
    }
}

void CardActivity_PowerFirstBullet::ExtraCall() {
    const List<int> gunsOfOneBullet = {1, 2, 3, 4, 8, 10, 11, 17, 18, 20};
    if (const Handle<SceneObject> flash = gunsOfOneBullet.contains(player->gun->gunID) ? TargetOne : Target) {
        flash->setActiveOfAll(true);
        playParticles(flash);
    }
    // The next bullet may meet the same targets again, so the list starts empty with each shot.
    hit.clear();
    // With `time_` at 3, two shots return here and the third ends the card; with 0 the first shot
    // gives -1 and ends it at once.
    if (--time_ >= 1) return;
    Played = true;
    // A little life remains so that the flash can play out after Owner is hidden.
    CurTimeLive = 1;
    if (Owner) Owner->setActive(false);
}

bool CardActivity_PowerFirstBullet::TriggerPowerFirstBullet(const Handle<HittableObject>& target) {
    if (hit.contains(target)) return false;
    hit.add(target);
    return true;
}

void CardActivity_PowerFirstBullet::Despawn() {
    // Init hung this part on the gun too, and the base class has no knowledge of the field.
    TakeBack(TargetOne);
    CardActivity::Despawn();
}

DESCRIBE(CardActivity_PowerFirstBullet, CardActivity) {
    FIELDS(TargetOne);
}

}  // namespace QProject
