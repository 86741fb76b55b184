/*
 * Keeps the installed systems in the order of installing, in a registry that belongs to the
 * engine's session state.
 */
#include "ui/framework/Systems.h"

#include <vector>

#include "engine/session/Session.h"

namespace Wrenkit {

namespace {
struct Registry {
    std::vector<std::unique_ptr<ISystem>> systems;
    bool isReady = false;
};

Registry& registry() {
    return engine::sessionState<Registry>();
}
}  // namespace

void Systems::Setup() {
    // Goes by index and asks Count each time, so a system installed during the pass is set up too.
    for (int i = 0; i < Count(); ++i) At(i).Setup();
    registry().isReady = true;
}

bool Systems::IsReady() {
    return registry().isReady;
}

void Systems::Add(std::unique_ptr<ISystem> system) {
    registry().systems.push_back(std::move(system));
}

int Systems::Count() {
    return int(registry().systems.size());
}

ISystem& Systems::At(int index) {
    return *registry().systems[std::size_t(index)];
}

}  // namespace Wrenkit
