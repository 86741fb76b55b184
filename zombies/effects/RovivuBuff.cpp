/*
 * Gives a zombie an aura and takes it back for reuse when the zombie dies or despawns. An entry
 * moves between two lists: zombies holds the auras being worn, effects the idle copies parented to
 * this object. AddFx takes an idle copy of the same prefab before making a new one, and frame does
 * the sorting out until the battle ends, when the whole object is destroyed.
 */
#include "zombies/effects/RovivuBuff.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "zombies/RovivuBase.h"

namespace QProject {

Handle<RovivuBuff> RovivuBuff::Instance() {
    // This is a reference into the session's state, so the assignment below is kept for later
    // calls.
    Handle<RovivuBuff>& instance = sessionState<Handle<RovivuBuff>>();
    if (!instance) {
        instance =
            world().copy(load<SceneObject>("Effects/Rovivus/Aura/RovivuBuff"))->component<RovivuBuff>();
    }
    return instance;
}

void RovivuBuff::AddFx(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& fxPrefab) {
    constexpr Vector3 kPlace = {0, 0, 0.2f};
    // The search goes by zombie alone, so a second aura is refused even if its prefab differs.
    if (!fxPrefab || std::ranges::find(zombies, zombie, &Aura::zombie) != zombies.end()) return;
    const Handle<SceneObject> effect = TakeEffect(fxPrefab);
    effect->setParent(zombie->object());
    effect->setLocalPosition(kPlace);
    effect->setLocalRotation(Quaternion::identity());
    effect->setActive(true);
    zombies.push_back({zombie, effect, fxPrefab});
}

bool RovivuBuff::HasFx(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& fxPrefab) const {
    return std::ranges::any_of(
        zombies, [&](const Aura& aura) { return aura.zombie == zombie && aura.prefab == fxPrefab; });
}

/// Only one of the same look will do: its colour tells the player which buff it is.
Handle<SceneObject> RovivuBuff::TakeEffect(const Handle<SceneObject>& prefab) {
    const auto idle = std::ranges::find(effects, prefab, &Aura::prefab);
    if (idle == effects.end()) return world().copyInactive(prefab, object());
    const Handle<SceneObject> effect = idle->effect;
    effects.erase(idle);
    return effect;
}

void RovivuBuff::frame() {
    const SystemState& state = QSystem::instance()->state;
    if (state.endBattle || state.isGameEnded) return Despawn();
    std::erase_if(zombies, [this](const Aura& aura) {
        // One who has left alive must not bring it into its next life.
        if (aura.zombie && !aura.zombie->isDead() && !aura.zombie->isDespawned) return false;
        // The effect may already have been destroyed; its entry is then dropped instead of being
        // kept as idle.
        if (!aura.effect) return true;
        aura.effect->setActive(false);
        aura.effect->setParent(object());
        effects.push_back(aura);
        return true;
    });
}

void RovivuBuff::Despawn() {
    // Worn auras are parented to zombies, not to this object, so they need destroying one by one.
    for (const Aura& aura : zombies) destroy(aura.effect);
    destroy(&object());
}

DESCRIBE(RovivuBuff, Component) {}

}  // namespace QProject
