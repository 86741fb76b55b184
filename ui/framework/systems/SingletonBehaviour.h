#pragma once

#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace Wrenkit {

/// Base of components that exist once and live across scenes. The first one counts; the object of another is
/// destroyed. A class that overrides `created` calls this version first.
template <class T>
class SingletonBehaviour : public engine::Component {
public:
    static engine::Handle<T> Instance() { return engine::sessionState<Slot>().instance; }  ///< or none

    void created() override { InitSingleton(); }

protected:
    virtual void Init() {}  ///< once, for the one that counts

private:
    struct Slot {
        engine::Handle<T> instance;
    };

    void InitSingleton() {
        engine::Handle<T>& instance = engine::sessionState<Slot>().instance;
        if (instance) return engine::destroy(engine::Handle<engine::SceneObject>(object()));
        instance = static_cast<T*>(this);
        engine::world().keepAcrossScenes(*object().root());
        Init();
    }
};

}  // namespace Wrenkit
