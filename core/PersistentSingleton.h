#pragma once

#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {
using namespace engine;

/// Base of components that exist once and live across scenes; the first instance wins. A class that overrides
/// `created` calls this version first.
template <class T>
class PersistentSingleton : public Component {
public:
    /// Found or created on first use.
    static Handle<T> Instance() {
        Handle<T>& instance = sessionState<Slot>().instance;
        if (!instance) instance = world().first<T>();
        if (!instance) instance = create("New Game Object")->template add<T>();
        return instance;
    }

    void created() override {
        Handle<T>& instance = sessionState<Slot>().instance;
        T* self = static_cast<T*>(this);
        if (!instance) {
            instance = self;
            world().keepAcrossScenes(*object().root());
        } else if (instance.get() != self) {
            destroy(Handle<SceneObject>(object()));
        }
    }

private:
    struct Slot {
        Handle<T> instance;
    };
};

}  // namespace QProject
