/*
 * Runs the life of a pooled skill object. `Begin` makes it active and subscribes it to zombie
 * deaths; frames and physics steps then reach the subclass until `Despawn` undoes everything and
 * returns the object.
 */
#include "skills/frame/SkillObject.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/RovivuDeadEvent.h"

namespace QProject {

void SkillObject::Begin(const Handle<PlayerController>& owner, double dmg) {
    player = owner;
    if (owner) gunController = owner->gun;
    if (gunController) skin = gunController->skin;
    damage = dmg;
    // Only the change from inactive to active subscribes, so a second `Begin` doesn't register the
    // handler twice.
    if (!std::exchange(IsActive, true)) QSystem::Events().AddEventHandler<&SkillObject::HearOfDeath>(this);
}

void SkillObject::frame() {
    if (!IsActive) return;
    QSystem::instance()->IsGameEnd() ? Despawn() : Update(TimeScaleManager::ScaleDeltaTime());
}

void SkillObject::step() {
    // The end of the game merely halts the steps here; `frame` does the despawning.
    if (IsActive && !QSystem::instance()->IsGameEnd()) FixedUpdate(TimeScaleManager::FixedDeltaTime());
}

void SkillObject::HearOfDeath(const RovivuDeadEvent& evt) {
    if (!IsActive) return;
    held.OnRovivuDead(evt.RovivuBase);
    OnRovivuDead(evt.RovivuBase);
}

Handle<SceneObject> SkillObject::Borrow(const Handle<SceneObject>& effect, const Vector3& place) {
    const Handle<SceneObject> copy = gunController ? gunController->PoolSpawn(effect, place) : nullptr;
    if (copy) borrowed.add(copy);
    return copy;
}

void SkillObject::GiveBack(const Handle<SceneObject>& effect) {
    // Removal from the list comes first, so an effect handed back twice reaches the pool once.
    if (borrowed.remove(effect) && effect && gunController) gunController->Despawn(effect, true);
}

void SkillObject::Despawn() {
    // The flag falls before the cleanup, so a `Despawn` called from `OnDespawn` returns at once.
    if (!std::exchange(IsActive, false)) return;
    StopListening();
    OnDespawn();
    held.ReleaseAll();
    while (!borrowed.empty()) GiveBack(Handle(borrowed.last()));
    tweensOf(object()).stop();
    gunController ? gunController->Despawn(object(), true) : destroy(Handle<SceneObject>(object()));
}

void SkillObject::StopListening() {
    if (QSystem::instance()) QSystem::Events().RemoveEventHandler<&SkillObject::HearOfDeath>(this);
}

void SkillObject::destroyed() {
    // An object destroyed while active must still unsubscribe, or the event would call a dead
    // handler.
    if (IsActive) StopListening();
}

DESCRIBE(SkillObject, Component) {}

}  // namespace QProject
