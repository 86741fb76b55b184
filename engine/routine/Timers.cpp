#include "engine/routine/Timers.h"

namespace engine {

Timers::Timers() = default;
Timers::~Timers() = default;
void Timers::call(Component&, std::string_view, float, float) {}
void Timers::cancelCalls(const Component&, std::string_view) {}
bool Timers::hasCalls(const Component&, std::string_view) const {
    return false;
}
void Timers::runFrame() {}
void Timers::runLate() {}
void Timers::runStep() {}
void Timers::runEndOfFrame() {}

}  // namespace engine
