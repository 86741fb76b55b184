#pragma once

#include "engine/base/OrderedMap.h"
#include "ui/framework/Systems.h"
#include "ui/framework/entities/InjectEntity.h"

namespace Wrenkit {

class EntitySystem;

/// Entities by identity number, which they keep after their end.
using EntityMap = engine::OrderedMap<engine::ObjectId, engine::Handle<InjectEntity>>;

template <class... Components>
class ComponentSystem;

/// Does something in every frame with each entity that carries certain components. It works on an entity from
/// the frame after that was switched on.
template <>
class ComponentSystem<> : public ISystem {
public:
    bool IsReady() const override { return true; }
    void Setup(EntitySystem& entitySystem);  ///< learns of changed entities, then starts
    void Setup() override;

protected:
    virtual void Process(int frame);
    virtual void OnAdd(InjectEntity& entity);
    virtual void OnRemove(InjectEntity& entity);
    virtual bool HasGroup(InjectEntity& entity) = 0;  ///< it carries all that the system needs
    virtual void OnUpdate(InjectEntity& entity) = 0;

    EntityMap entities;

private:
    void Check(const Entities& changed);
};

/// The usual kind, which names the components and gets them:
///
///     class Burning : public ComponentSystem<Fire, Health> {
///         void Update(InjectEntity& entity, Fire& fire, Health& health) override;
///     };
template <class... Components>
class ComponentSystem : public ComponentSystem<> {
protected:
    virtual void Update(InjectEntity& entity, Components&... components) = 0;

    bool HasGroup(InjectEntity& entity) override { return (bool(entity.GetComponent<Components>()) && ...); }
    void OnUpdate(InjectEntity& entity) override {
        // A component may be gone since the entity was last looked at.
        if (HasGroup(entity)) Update(entity, *entity.GetComponent<Components>()...);
    }
};

}  // namespace Wrenkit
