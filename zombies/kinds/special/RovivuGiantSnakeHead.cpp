/*
 * Lets one head of the snake act through its animator. SetState and Play only set animator
 * parameters; each frame UpdateState reads which clip is playing and switches the state machine to
 * match, so a state begins when its clip does and not when it is requested. The states turn the
 * colliders on and off, watch the head's share of health and report hiding or death to the snake.
 * BeginLife must run first, and a head that is only shown gets a machine with Idle alone, without
 * colliders or poison.
 */
#include "zombies/kinds/special/RovivuGiantSnakeHead.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/scene/markers/TargetPositionRovivu.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/special/RovivuGiantSnake.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- Life -------------------------------------------------------------------------------------------------

void RovivuGiantSnakeHead::BeginLife(RovivuGiantSnake& owner, double share, bool isOnlyShown) {
    snake = &owner;
    hp = share;
    isPreview = isOnlyShown;
    isDying = false;
    anim = object().component<Animator>();
    anim->speed = 1;
    snake->OnSpeedChanged.remove(this, &RovivuGiantSnakeHead::UpdateSpeed);
    snake->OnSpeedChanged.add(this, &RovivuGiantSnakeHead::UpdateSpeed);
    // A new machine for each life drops the states registered for the last one, which may have
    // been a preview.
    sm = Shared<StateMachine>::make(this);
    if (isPreview) {
        sm->RegisterState(int(RovivuState::Idle),
                          [this](StateMachine&, Phase phase) { PreviewState(phase); });
        return SetState(RovivuState::Idle);
    }
    // The parts must be collected first, since SetCanBeHit walks through colliders.
    MakeParts();
    SetCanBeHit(false);
    RegisterStates();
}

void RovivuGiantSnakeHead::MakeParts() {
    for (const auto& part : object().componentsBelow<RovivuPartDetectOnHit>(Include::Inactive)) {
        // The map holds one part of each kind, so a later part of the same kind replaces an
        // earlier one. Stones are left out and therefore never switched by SetCanBeHit.
        if (part->part != RovivuPart::Stone) colliders.set(part->part, part);
    }
    const auto make = [this](std::string_view path) {
        return world().copyInactive(load<SceneObject>(path), object());
    };
    // The mark and the poison are made once and kept for later lives of this head.
    if (!mark_point) mark_point = make("Prefab/Rovivu/Rovivu_MarkPoint");
    if (!poison)
        poison = make("Prefab/ObjectThrow/Z_Boss_Butcher_Attack_Poison")->component<OBThrowByRovivu>();
    mark_point->setActive(false);
}

void RovivuGiantSnakeHead::frame() {
    if (!sm) return;
    UpdateState();
    sm->Update(TimeScaleManager::ScaleDeltaTime());
}

// --- Its animator -----------------------------------------------------------------------------------------

void RovivuGiantSnakeHead::UpdateState() {
    using enum RovivuState;
    static constexpr std::pair<NameId, RovivuState> kStates[] = {
        {"Idle_1", Idle}, {"Idle_2", Idle},       {"Die_1", Dead},      {"Die_2", Dead},
        {"Behit", BeHit}, {"Pre-attack", Attack}, {"GetOff", ClimbDown}};
    const StateInfo playing = anim->state();
    for (const auto& [name, state] : kStates) {
        // A clip that isn't in the table, such as one in between, leaves the state as it was.
        if (playing.is(name)) return sm->SwitchState(int(state));
    }
}

void RovivuGiantSnakeHead::RandomAnim() {
    constexpr int kVariants = 2;
    anim->setInt("PrimaryAnim", gameRandom().below(kVariants));
    anim->setInt("SecondaryAnim", gameRandom().below(kVariants));
}

void RovivuGiantSnakeHead::SetState(RovivuState state) {
    RandomAnim();
    // The machine follows later, so of two calls before the animator reacts the second one
    // decides.
    anim->setInt("State", int(state));
}

void RovivuGiantSnakeHead::Play(std::string_view trigger) {
    RandomAnim();
    anim->setTrigger(trigger);
}

void RovivuGiantSnakeHead::setAttack() {
    Play("Attack");
}

void RovivuGiantSnakeHead::setDead() {
    // The states call this at each update while the share is used up; the flag lets the burst and
    // the trigger happen once per life.
    if (std::exchange(isDying, true)) return;
    if (const Handle<SceneObject> burst = EffectPoolManager::SpawnEff("Effects/Ef_RovivuBoomExplosion_01")) {
        burst->setPosition(Throat() + Vector3::down());
    }
    Play("Dead");
}

void RovivuGiantSnakeHead::UpdateSpeed() {
    anim->speed = snake->moveSpeed;
}

// --- Its states -------------------------------------------------------------------------------------------

void RovivuGiantSnakeHead::RegisterStates() {
    // In sight, it can be hit and dies without its share.
    const auto whileOut = [this](RovivuState state, std::function<void(Phase)> step) {
        // The step is captured by value because this function returns long before the states run.
        // With no health left the step is skipped, so a dying head does no more attack work.
        sm->RegisterState(int(state), [this, step](StateMachine&, Phase phase) {
            if (phase == Phase::Enter) SetCanBeHit(true);
            if (phase == Phase::Update && hp <= 0) return setDead();
            step(phase);
        });
    };
    whileOut(RovivuState::Idle, [](Phase) {});
    whileOut(RovivuState::Attack, [this](Phase phase) { AttackState(phase); });
    whileOut(RovivuState::BeHit, [this](Phase phase) {
        // However the reaction ends, the head is sent down next, which leads to the report to the
        // snake below.
        if (phase == Phase::Exit) anim->setInt("State", int(RovivuState::ClimbDown));
    });
    for (const RovivuState gone : {RovivuState::ClimbDown, RovivuState::Dead}) {
        sm->RegisterState(int(gone), [this, gone](StateMachine&, Phase phase) {
            if (phase != Phase::Enter) return;
            // The colliders go off before the snake is told, as it may pop new heads within that
            // call.
            SetCanBeHit(false);
            snake->OnHeadStateChanged(*this, gone);
        });
    }
}

void RovivuGiantSnakeHead::SetCanBeHit(bool canBeHit) {
    for (const auto& [kind, part] : colliders) part->fastCollider->isActive = canBeHit;
}

Vector3 RovivuGiantSnakeHead::Throat() const {
    return colliders.at(RovivuPart::BodyBelow)->fastCollider->colliderNodes.first().GetWorldCenter();
}

void RovivuGiantSnakeHead::AttackState(Phase phase) {
    // The mark shows on entering and at each update, and goes on leaving.
    mark_point->setActive(phase != Phase::Exit);
    // The trigger may have been set again after the animator took it; left over, it would
    // interrupt a later attack.
    if (phase == Phase::Exit) return anim->resetTrigger("BeHit");
    // Throat hits take this from 1 to 0 and then to -1, so the second one breaks the attack.
    if (phase == Phase::Enter) knockback = 1;
    mark_point->setPosition(Throat());
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->mainCamera) mark_point->setForward(player->mainCamera->object().forward());
    if (knockback < 0) setBeHit();
}

void RovivuGiantSnakeHead::PreviewState(Phase phase) {
    constexpr float kShortest = 1, kLongest = 3;  // seconds
    // Each entry into Idle draws a new wait of 1 to 3 seconds.
    if (phase == Phase::Enter) timer = gameRandom().range(kShortest, kLongest);
    if (phase != Phase::Update) return;
    timer -= sm->deltaTime;
    if (timer <= 0) setAttack();
}

// --- Its attacks ------------------------------------------------------------------------------------------

void RovivuGiantSnakeHead::OnHit(const std::string& attack) {
    // A head that is only shown plays the same attack, but has no parts or poison to strike with.
    if (isPreview || !snake) return;
    if (attack == "hit") snake->AttackDone();
    if (attack == "poison" && poison) ShootPoison();
}

void RovivuGiantSnakeHead::ShootPoison() {
    poison->PlaceIn(colliders.at(RovivuPart::Head)->object());
    // Truncation goes towards zero: 2.9 becomes 2 and -2.9 becomes -2.
    poison->Create(snake, std::trunc(snake->rightAimBoss), false);
    SoundManager::PlayAudio2D(EffectID::fire_explosion);
    const Vector3 aim = TargetPositionRovivu::getTarget()->position() + Vector3::up();
    poison->RovivuThrow(QSystem::instance()->state.player, poison->object().position(), aim);
    OBThrowByRovivu::CurActivated().add(poison);
}

DESCRIBE(RovivuGiantSnakeHead, Component) {
    OPERATIONS(OnHit);
}

}  // namespace QProject
