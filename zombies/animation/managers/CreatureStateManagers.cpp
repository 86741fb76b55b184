/*
 * Describes the creature families by their state names and adds the handling that the shared
 * manager lacks. The base sorts an entered state by these tables and calls OnIdle when it is an
 * idle one. The troll scales its speed and runs its round through guarded requests, while the dog
 * keeps its appearance type and frees its locks by itself. Both extend the base handling after
 * calling it, so they can rely on the state being recorded.
 */
#include "zombies/animation/managers/CreatureStateManagers.h"

#include "zombies/animation/managers/StateFamily.h"

namespace QProject {

const StateFamily& RovivuToadStateManager::Family() const {
    // BeHit() requests nothing for the toad, yet its hit states are listed, so that one entered by
    // the tables is still recorded and its cause cleared.
    static const StateFamily kFamily = {
        .id = StateManagerID::Toad,
        .dataSet = AnimGlobalState::Toad,
        .idle = {"Toad.Idle"},
        .move = {"Toad.Move"},
        .attack = {"Toad.Attack"},
        .hit = StateNames::ByCause("BeHitToad.", {"Electric"}),
        .death = StateNames::ByCause("DeadToad."),
        .others = {{"Toad.Stand", RovivuState::Stand}, {"Toad.ToEarth", RovivuState::Landing}}};
    return kFamily;
}

const StateFamily& RovivuTrollStateManager::Family() const {
    // The states under others are recorded when entered, without touching a lock or a variable;
    // what two of them free and what a third starts is added in OnStateChanged.
    static const StateFamily kFamily = {.id = StateManagerID::Troll,
                                        .dataSet = AnimGlobalState::Troll,
                                        .idle = {"Troll.Idle"},
                                        .move = {"Troll.Move"},
                                        .attack = {"Troll.Attack"},
                                        .hit = StateNames::ByCause("Troll.Behit."),
                                        .death = StateNames::ByCause("Troll.Dead."),
                                        .others = {{"Troll.Howl", RovivuState::Howl},
                                                   {"Troll.HowlBack", RovivuState::HowlBack},
                                                   {"Troll.WaitingToAttack", RovivuState::WaitingToAttack},
                                                   {"Troll.Run", RovivuState::Run},
                                                   {"Troll.Increase", RovivuState::Increase},
                                                   {"Troll.PowFail", RovivuState::PowFail},
                                                   {"Troll.PowHit", RovivuState::PowHit},
                                                   {"Troll.MoveBack", RovivuState::MoveBack}}};
    return kFamily;
}

void RovivuTrollStateManager::SetMoveSpeed(float speed) {
    constexpr float kSpeedFactor = 10;
    // A speed of 0.5 is written as 5. InitCurrentLayer also comes through this override, so the
    // first value is scaled too.
    Write("Speed", speed * kSpeedFactor);
}

void RovivuTrollStateManager::RequestIfFree(RovivuState state) {
    // Takes no lock of its own, so a later request may replace this one. The question itself can
    // free an idle troll of locks held too long. HowlBack() doesn't pass through here and goes
    // ahead whatever is locked.
    if (!IsLock()) Request(state);
}

void RovivuTrollStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    RovivuStateManager::OnStateChanged(previous, current);
    // Neither ends as a flinch does, and a hit in the frame before would hold it there for ever.
    if (current.IsName("Troll.Increase") || current.IsName("Troll.HowlBack")) UnLock(AnimLock::BeHitting);
    // PowHit isn't listed as an attack, so the base's OnIdle wouldn't start the pause after it.
    // The pause therefore runs from the beginning of the blow.
    if (current.IsName("Troll.PowHit")) WaitZbForAttackDone();
}

const StateFamily& RovivuBoomerStateManager::Family() const {
    // A state outside these lists leaves currentState as it was, though currentAnimationInfo still
    // follows it.
    static const StateFamily kFamily = {.id = StateManagerID::Boomer,
                                        .dataSet = AnimGlobalState::Boomer,
                                        .idle = {"Boomer.Idle"},
                                        .move = {"Boomer.Move"},
                                        .attack = {"Boomer.Attack"},
                                        .hit = StateNames::ByCause("BeHitBoomer.", {"Electric"}),
                                        .death = StateNames::ByCause("DeadBoomer.")};
    return kFamily;
}

const StateFamily& RovivuDogStateManager::Family() const {
    // The creeping clip is listed under appear but not under appeared, so the base won't free the
    // Appear lock after it; the dog's OnIdle does.
    static const StateFamily kFamily = {
        .id = StateManagerID::Dog,
        .dataSet = AnimGlobalState::Dog,
        .idle = {"Dog.Idle"},
        .move = {"Dog.Move"},
        .attack = {"Dog.Attack"},
        .hit = StateNames::ByCause("BeHitDog.") + StateNames{"BeHit.Electric"},
        .death = StateNames::ByCause("DeadDog."),
        .appear = {"Appear.CreepOut"},
        .waitsForAppearance = true};
    return kFamily;
}

void RovivuDogStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    RovivuStateManager::OnStateChanged(previous, current);
    if (!Family().appear.Has(current)) return;
    // The base call has just cleared the type to None, so putting CreepOut back has to come after
    // it.
    appearType = AnimAppearType::CreepOut;
    Write("AppearType", appearType);
}

void RovivuDogStateManager::OnIdle(const AnimationInfo& previous) {
    RovivuStateManager::OnIdle(previous);
    // Frees whatever else was locked during the creeping as well, not just Appear.
    if (Family().appear.Has(previous)) UnLockAll();
}

const StateFamily& RovivuDesmodusStateManager::Family() const {
    // Hits and deaths go by the CC prefixes that the ceiling crawler uses too, so a renaming in
    // the tables concerns both families.
    static const StateFamily kFamily = {.id = StateManagerID::Desmodus,
                                        .dataSet = AnimGlobalState::Desmodus,
                                        .idle = {"Desmodus.Idle"},
                                        .move = {"Desmodus.Move"},
                                        .attack = {"Desmodus.Attack"},
                                        .hit = StateNames::ByCause("BeHitCC.", {"Electric"}),
                                        .death = StateNames::ByCause("DeadCC.")};
    return kFamily;
}

const StateFamily& RovivuCeilingStateManager::Family() const {
    static const StateFamily kFamily = {
        .id = StateManagerID::CrawlCeiling,
        .dataSet = AnimGlobalState::CrawlCeiling,
        .idle = {"CrawlCeiling.Idle"},
        .move = {"CrawlCeiling.Move"},
        .attack = {"CrawlCeiling.Attack"},
        .hit = StateNames::ByCause("BeHitCC.", {"OnFire1", "OnFire2", "OnFire3", "Electric"}),
        .death = StateNames::ByCause("DeadCC.", {"OnFire1", "OnFire2", "OnFire3"})};
    return kFamily;
}

}  // namespace QProject
