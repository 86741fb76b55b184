#pragma once

#include <memory>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "ui/framework/Systems.h"
#include "ui/framework/entities/ComponentSystem.h"

namespace Wrenkit {

/// Gathers the entities that were switched on or off, and hands them to the component systems once in each
/// frame: `entitySystem->Install<Burning>().Install<Freezing>()`.
class EntitySystem : public ISystem {
public:
    static engine::Handle<EntitySystem> Instance() { return Systems::Find<EntitySystem>(); }

    void Setup() override;
    bool IsReady() const override { return true; }

    template <class System>
    EntitySystem& Install() {
        systems.push_back(std::make_unique<System>());
        static_cast<ComponentSystem<>&>(*systems.back()).Setup(*this);
        return *this;
    }

private:
    void HandOver();

    EntityMap entities;  ///< changed since the last hand-over
    std::vector<std::unique_ptr<ComponentSystem<>>> systems;
};

}  // namespace Wrenkit
