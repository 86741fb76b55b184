/*
 * Brings changed entities to the component systems in batches. EntitySystem gathers them as they
 * are reported and hands them over on the next tick; each component system then adds or drops
 * members in Check, and updates its members on its own tick in Process.
 */
#include "ui/framework/entities/EntitySystem.h"

#include "engine/time/Clock.h"
#include "ui/framework/SystemFrames.h"

namespace Wrenkit {

using engine::Handle;
using engine::Object;

void EntitySystem::Setup() {
    // Keyed by identity number, so an entity that changes several times before the tick is handed
    // over once.
    EntityMessages::Instance().EntityChanged.add(
        Handle<Object>(this), [this](InjectEntity& entity) { entities.set(entity.id(), entity); });
    SystemFrames::Instance()->Tick.add(Handle<Object>(this), [this] { HandOver(); });
}

void EntitySystem::HandOver() {
    if (entities.empty()) return;
    // The batch is copied and the map cleared before the event, so changes that receivers cause
    // wait for the next batch instead of being wiped.
    const Entities changed = entities.values();
    entities.clear();
    EntityMessages::Instance().EntitiesToSystem.raise(changed);
}

void ComponentSystem<>::Setup(EntitySystem&) {
    EntityMessages::Instance().EntitiesToSystem.add(Handle<Object>(this),
                                                    [this](const Entities& changed) { Check(changed); });
    // Virtual, so a system with its own Setup must call this class's version to be processed each
    // frame.
    Setup();
}

void ComponentSystem<>::Setup() {
    SystemFrames::Instance()->Tick.add(Handle<Object>(this),
                                       [this] { Process(engine::clock().frameNumber()); });
}

void ComponentSystem<>::Check(const Entities& changed) {
    for (const Handle<InjectEntity>& entity : changed) {
        if (!entity) continue;  // its object is gone; see Process
        const bool belongs = entity->IsAlive && HasGroup(*entity);
        const bool isMember = entities.contains(entity.id());
        // Members that still belong, and strangers that still don't, are left as they are.
        if (belongs && !isMember) OnAdd(*entity);
        if (!belongs && isMember) OnRemove(*entity);
    }
}

void ComponentSystem<>::Process(int) {
    for (const engine::ObjectId id : entities.keys()) {
        // An update may remove other members, so a missing one reads as an empty handle, and
        // removing it below does no harm.
        const Handle<InjectEntity> entity = entities.get(id, {});
        if (entity) {
            OnUpdate(*entity);
        } else {
            entities.remove(id);
        }
    }
}

void ComponentSystem<>::OnAdd(InjectEntity& entity) {
    entities.add(entity.id(), entity);
}

void ComponentSystem<>::OnRemove(InjectEntity& entity) {
    entities.remove(entity.id());
}

}  // namespace Wrenkit
