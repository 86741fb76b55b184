#pragma once

#include "engine/base/Event.h"
#include "engine/base/List.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

namespace Wrenkit {

/// Makes its scene object an entity: the component systems work on those that carry their components. Whoever
/// adds components to a living entity switches this one off and on again, so that the systems look anew.
class InjectEntity : public engine::Component {
public:
    bool IsAlive = false;  ///< switched on in the scene

    template <class T>
    engine::Handle<T> GetComponent() const {
        return object().component<T>();
    }
    template <class T>
    engine::Handle<T> AddComponent() {
        return object().add<T>();
    }

    void enabled() override;
    void disabled() override;
};

/// An entity with some of its components.
struct ComponentGroup {
    engine::Handle<InjectEntity> gameObject;
    engine::List<engine::Handle<engine::Component>> components;
};

using Entities = engine::List<engine::Handle<InjectEntity>>;

/// What entities and systems tell each other.
struct EntityMessages {
    engine::Event<InjectEntity&> EntityChanged;       ///< it was switched on or off
    engine::Event<const Entities&> EntitiesToSystem;  ///< all that changed since the last frame

    static EntityMessages& Instance();
};

}  // namespace Wrenkit
