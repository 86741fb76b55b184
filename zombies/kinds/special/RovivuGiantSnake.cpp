/*
 * Drives a boss whose body is a set of heads, each with its own state machine and a share of the
 * total health. InitHeads hands out the shares; popHead moves heads from hidingHeads to
 * attackingHeads, and OnHeadStateChanged moves them back or drops them when they report that they
 * hid or died. While idle, the boss orders an attack every few seconds and matches the shares with
 * its total health. OnPartHit takes bullet damage from the head that was struck, and aiming looks
 * at the heads that are out.
 */
#include "zombies/kinds/special/RovivuGiantSnake.h"

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/special/RovivuGiantSnakeHead.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- Life -------------------------------------------------------------------------------------------------

void RovivuGiantSnake::BeginLife() {
    Register(RovivuState::Appear, &RovivuGiantSnake::AppearState);
    Register(RovivuState::Idle, &RovivuGiantSnake::IdleState);
    Register(RovivuState::Dead, &RovivuGiantSnake::DeadState);
}

bool RovivuGiantSnake::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                   float rovivuRotate) {
    if (!StateMachineBoss::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    FindTargetPlayer();
    SwitchTo(RovivuState::Appear);
    return true;
}

void RovivuGiantSnake::frame() {
    if (!GoOnPreparing()) return;
    sm->Update(TimeScaleManager::ScaleDeltaTime());
    // The collider is chosen before the base's frame, so that the base runs with this frame's
    // living head.
    UpdateHeadCollider();
    RovivuBase::frame();
}

void RovivuGiantSnake::AppearState(Phase phase) {
    constexpr float kAppears = 2;  // seconds
    constexpr int kFirstHeads = 5;
    if (phase == Phase::Enter) {
        timer = kAppears;
        InitHeads(false);
        for (int i = 0; i < kFirstHeads; ++i) popHead();
        // These indices follow the template's order, not the shuffled one, so either head may have
        // just been popped. Its ClimbDown then replaces the Idle that popHead set, and it stays in
        // attackingHeads until its own machine reports the change.
        for (const int shy : {1, 2}) {
            if (shy < heads.size()) heads[shy]->SetState(RovivuState::ClimbDown);
        }
    } else if (phase == Phase::Update) {
        timer -= sm->deltaTime;
        if (timer <= 0) SwitchTo(RovivuState::Idle);
    }
}

void RovivuGiantSnake::IdleState(Phase phase) {
    // A timer of zero makes the first update order an attack at once.
    if (phase == Phase::Enter) timer = 0;
    if (phase != Phase::Update) return;
    // This has to come before the isDead test, as it can set the total health to zero.
    UpdateHeadHp();
    timer -= sm->deltaTime;
    if (timer <= 0) OrderAttack();
    if (isDead()) SwitchTo(RovivuState::Dead);
}

void RovivuGiantSnake::DeadState(Phase phase) {
    constexpr float kBoomAfter = 1.5f, kGoneAfter = 6;  // seconds
    if (phase != Phase::Enter) return;
    // The heads that are out play their own deaths: each sees its empty share at its next update.
    for (const auto& head : attackingHeads) head->hp = 0;
    if (const Handle<PlayerController> player = QSystem::instance()->state.player) player->CameraBossDead();
    start(PlayBoomEffect(kBoomAfter));
    start(DestroyedMe(kGoneAfter));
}

// --- Its heads --------------------------------------------------------------------------------------------

void RovivuGiantSnake::InitHeads(bool show) {
    constexpr double kShownHP = 100;
    heads = object().componentsBelow<RovivuGiantSnakeHead>(Include::Inactive);
    // With totalHP 600 and six heads, each gets 100.
    for (const auto& head : heads) head->BeginLife(*this, show ? kShownHP : totalHP / heads.size(), show);
    // Removing the handler first keeps a reused boss from taking each hit twice.
    OnRovivuPartHit.remove(this, &RovivuGiantSnake::OnPartHit);  // of the last life
    OnRovivuPartHit.add(this, &RovivuGiantSnake::OnPartHit);
    lastHeadGotDam = nullptr;
    attackingHeads.clear();
    hidingHeads = heads;
    gameRandom().shuffle(hidingHeads);
}

void RovivuGiantSnake::popHead() {
    if (hidingHeads.empty()) return;
    attackingHeads.add(hidingHeads.last())->SetState(RovivuState::Idle);
    hidingHeads.removeAt(hidingHeads.size() - 1);
}

void RovivuGiantSnake::OrderAttack() {
    // The timer restarts even if no head is ready, so such an order is lost and the next comes 3
    // seconds later.
    timer = ATTACK_TIMER;
    gameRandom().shuffle(attackingHeads);
    const auto* ready = attackingHeads.find([](const auto& head) { return head->isReadyToAttack(); });
    if (ready) (*ready)->setAttack();
}

void RovivuGiantSnake::OnHeadStateChanged(RovivuGiantSnakeHead& head, RovivuState state) {
    constexpr int kNextHeads = 3;
    if (state != RovivuState::ClimbDown && state != RovivuState::Dead) return;
    // Taking the head out of both lists first prevents a double entry when one that was already
    // hiding reports ClimbDown. A dead head ends up in neither.
    attackingHeads.remove(&head);
    hidingHeads.remove(&head);
    if (state == RovivuState::ClimbDown) hidingHeads.add(&head);
    // New heads rise only when the last one out has gone: of five, the first four to leave bring
    // up none, the fifth up to three.
    if (!attackingHeads.empty() || isDead()) return;
    for (int i = 0; i < kNextHeads; ++i) popHead();
}

void RovivuGiantSnake::UpdateHeadCollider() {
    headCollider = nullptr;
    for (const Heads* some : {&attackingHeads, &hidingHeads}) {
        if (const auto* living = some->find([](const auto& head) { return head->hp > 0; })) {
            headCollider = (*living)->colliders.at(RovivuPart::Head)->fastCollider;
            return;
        }
    }
}

// Colliders switched off by SetCanBeHit are left out, so the list can stay empty although the
// result is true.
bool RovivuGiantSnake::CheckAimableParts(List<Handle<FastCollider>>& colliders) {
    const auto add = [&](const RovivuGiantSnakeHead& head, RovivuPart part) {
        const Handle<FastCollider>& collider = head.colliders.at(part)->fastCollider;
        if (collider->isActive) colliders.add(collider);
    };
    for (const auto& head : attackingHeads) {
        if (head->isAttacking()) add(*head, RovivuPart::BodyBelow);
    }
    for (const auto& head : attackingHeads) add(*head, RovivuPart::Head);
    return true;
}

bool RovivuGiantSnake::CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) {
    List<Handle<FastCollider>> colliders;
    CheckAimableParts(colliders);
    return part && colliders.contains(part->fastCollider);
}

Handle<RovivuPartDetectOnHit> RovivuGiantSnake::GetRandomHitPart(List<int>&, float) {
    List<Handle<FastCollider>> colliders;
    CheckAimableParts(colliders);
    if (colliders.empty()) return nullptr;
    // An attacking head can be listed twice, by throat and by head. With three heads out and one
    // attacking, four active colliders give that one half of the picks.
    return gameRandom().pick(colliders)->object().component<RovivuPartDetectOnHit>();
}

List<Handle<SceneObject>> RovivuGiantSnake::GetAllPoisons() const {
    List<Handle<SceneObject>> poisons;
    for (const auto& head : attackingHeads) {
        if (head->poison) poisons.add(head->poison->object());
    }
    return poisons;
}

Handle<SceneObject> RovivuGiantSnake::ShowDmgTrans() const {
    const Handle<RovivuGiantSnakeHead> shown = attackingHeads.contains(lastHeadGotDam) ? lastHeadGotDam
                                               : attackingHeads.empty()                ? nullptr
                                                                        : attackingHeads.first();
    return shown ? Handle<SceneObject>(shown->colliders.at(RovivuPart::Head)->object())
                 : StateMachineBoss::ShowDmgTrans();
}

// --- Their shares -----------------------------------------------------------------------------------------

void RovivuGiantSnake::OnPartHit(Handle<RovivuPartDetectOnHit> part, double hitDamage) {
    // Comparing the part itself, not just its kind, tells apart heads that have the same kinds of
    // parts.
    const auto* hit =
        attackingHeads.find([&](const auto& head) { return head->colliders.get(part->part) == part; });
    if (!hit || isImmune()) return;
    lastHeadGotDam = *hit;
    lastHeadGotDam->hp -= hitDamage;
    if (part->part == RovivuPart::BodyBelow) lastHeadGotDam->knockback -= 1;
}

/// The head that was hit last pays for what has hit no head.
void RovivuGiantSnake::UpdateHeadHp() {
    // Shares of five times 200 make 1000. If the total has dropped to 950 by other harm, the head
    // hit last pays 50 and keeps 150. If it had just 30 left it stops at zero, and the remaining
    // gap waits until another head is hit.
    double shares = 0;
    for (const auto& head : heads) shares += std::max(head->hp, 0.0);
    if (shares <= 0) SetCurTotalHP(0);  // without a head nothing could hit it any more
    if (curTotalHP() >= shares || !lastHeadGotDam) return;
    lastHeadGotDam->hp = std::max(lastHeadGotDam->hp - (shares - curTotalHP()), 0.0);
}

DESCRIBE(RovivuGiantSnake, StateMachineBoss) {}

}  // namespace QProject
