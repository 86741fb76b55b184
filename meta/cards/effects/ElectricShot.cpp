/*
 * Sends an electric arc to a zombie and from there to others around it. The card's Init starts the
 * first arc as the spreading one; when that arrives, its frame calls Spread, which picks more
 * zombies and starts the arcs anew, this time without spreading. An arc goes from Move to
 * StunTarget to Done, and the card's MyUpdate polls IsDone to learn when to end. Arcs are kept in
 * the list and used again.
 */
#include "meta/cards/effects/ElectricShot.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/cards/ConfigCard.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/CardTargets.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- One arc ----------------------------------------------------------------------------------------------

void ElectricShot::Init(CardActivity_ElectricShot& effect, const Handle<RovivuBase>& zombie,
                        const Vector3& from, RovivuPart part, float stunSeconds, bool spreads) {
    owner = effect;
    rovivuBase = zombie;
    TargetPart = part;
    Counter = stunSeconds;
    isSpreading = spreads;
    myState = MyState::Move;
    object().setPosition(from);
    object().setActive(true);
    Par->stop();
    // Cleared after the arc was moved, or the trail would draw a streak from its last place to the
    // new one.
    Trail->clear();
}

void ElectricShot::frame() {
    constexpr float kArrived = 0.01f;
    if (myState != MyState::Move && myState != MyState::StunTarget) return;
    const bool isThere = rovivuBase && rovivuBase->object().isActive() &&
                         rovivuBase->GetLivingState() == RovivuLivingState::ROVIVU_LIVING;
    // A zombie that dies or vanishes ends the arc in flight as well. If that was the spreading
    // arc, Spread is never called and the card ends with one zombie.
    if (!isThere || (myState == MyState::StunTarget && Counter <= 0)) {
        Par->stop();
        Trail->clear();
        myState = MyState::Done;
        return;
    }
    // Worked out anew in each frame, so the arc follows a zombie that walks.
    const Vector3 goal = CardTargets::PartCentre(*rovivuBase, TargetPart);
    if (myState == MyState::StunTarget) {
        Counter -= clock().deltaTime();
        object().setPosition(goal);
        return Shake();
    }
    object().setPosition(moveTowards(object().position(), goal, Speed * clock().deltaTime()));
    if (distance(object().position(), goal) >= kArrived) return;
    Par->play();
    Shake();
    // Must come before Spread, which calls Init on this same arc and puts it back to Move. Set
    // afterwards, it would overwrite that new start.
    myState = MyState::StunTarget;
    if (isSpreading) owner->Spread();
}

void ElectricShot::Shake() {
    // Bosses and jumping zombies are not shaken, though the arc stays on them for its full time.
    if (!rovivuBase->IsBoss() && !rovivuBase->IsJumping())
        rovivuBase->PlayAnimBehitNoneCutStateBehit(RovivuPart::None, AnimSkill::Electric);
}

DESCRIBE(ElectricShot, Component) {
    FIELDS(Par, Trail, Speed);
}

// --- The card ---------------------------------------------------------------------------------------------

void CardActivity_ElectricShot::Init(const Handle<PlayerController>& player,
                                     const Handle<RovivuBase>& zombie) {
    constexpr float kAwakenedRange = 100;
    // Stays 0 when the checks below fail, so a card without a usable target has no life.
    CurTimeLive = 0;
    HideArcs();
    if (!player || !CardTargets::IsAffectable(zombie)) return;
    CurTimeLive = TimeLive;
    StandAt(player);
    const Handle<SceneObject> muzzle = player->gun ? player->gun->OBFire() : nullptr;
    if (Owner && muzzle) {
        Owner->setParent(muzzle->parent());
        Owner->setLocalPosition({});
        Owner->setLocalEulerAngles({0, -90, 0});
        Owner->setActive(true);
        playParticles(Owner);
    }
    affected = {zombie};
    const Vector3 from = Owner && muzzle ? Owner->position() : player->object().position();
    ListElectricShot.first()->Init(*this, zombie, from, TargetPart, Output0, true);
    const double awakened = CardSystemController::ActiveCardAwaken(CardStat::ElectricShot);
    // The awakened value replaces `Output1` rather than adding to it. Both limits can be set after
    // the arc has started, because Spread is reached only from the arc's frame.
    maxRovivus = awakened != 0 ? awakened : Output1;
    curRange = awakened != 0 ? kAwakenedRange : Range;
    PlaySoundFX();
}

void CardActivity_ElectricShot::HideArcs() {
    for (const Handle<ElectricShot>& arc : ListElectricShot) arc->object().setActive(false);
}

void CardActivity_ElectricShot::Spread() {
    const Vector3 from = CardTargets::PartCentre(*affected.first(), TargetPart);
    for (const Handle<RovivuBase>& zombie : CardTargets::Within(from, curRange)) {
        // The first zombie counts towards the limit: with a limit of 4, three others can join. The
        // second check keeps it from being added twice.
        if (affected.size() < maxRovivus && !affected.contains(zombie)) affected.add(zombie);
    }
    HideArcs();
    // With three zombies affected, arcs 0 to 3 go to zombies 0, 1, 2 and, by the modulo, 0 again.
    for (int i = 0; i <= affected.size(); ++i) {  // the first zombie gets a second one
        // Copies stay in the list, so a later spread makes new ones only when it needs more than
        // ever before.
        if (i == ListElectricShot.size())
            ListElectricShot.add(
                world().copy(ListElectricShot.first()->object(), object())->component<ElectricShot>());
        ListElectricShot[i]->Init(*this, affected[i % affected.size()], from, TargetPart, Output0, false);
    }
}

void CardActivity_ElectricShot::MyUpdate(float) {
    FollowSoundSetting();
    // Before the spread one zombie is affected and arc 0 alone is waited for. Spread adds arcs
    // along with the zombies, so the index stays within the list.
    for (int i = 0; i < affected.size(); ++i) {
        if (!ListElectricShot[i]->IsDone()) return;
    }
    // The life is not counted down here; it ends when the arcs say so.
    CurTimeLive = 0;
}

DESCRIBE(CardActivity_ElectricShot, CardActivity) {
    FIELDS(ListElectricShot, Range);
}

}  // namespace QProject
