#include "engine/object/Component.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Routines.h"
#include "engine/routine/Timers.h"

namespace engine {

DESCRIBE(Component) {}

void Component::setEnabled(bool enabled) {
    if (enabledSelf_ == enabled) return;
    enabledSelf_ = enabled;
    if (object_->isTemplate()) return;
    if (enabled) {
        world().runEnabled(*this);
    } else {
        world().runDisabled(*this);
    }
}

RoutineHandle Component::start(Routine routine, std::string_view name) {
    return routines().start(*this, std::move(routine), name);
}

void Component::stopRoutine(std::string_view name) {
    if (hasRoutines_) routines().stop(*this, name);
}

void Component::stopRoutines() {
    if (hasRoutines_) routines().stopAll(*this);
}

void Component::stopWork() {
    if (!hasRoutines_) return;
    hasRoutines_ = false;  // what a routine releases at its end may start another
    routines().stopAll(*this);
    timers().cancelCalls(*this, {});
}

void Component::callLater(std::string_view operation, float seconds, float repeat) {
    if (!object_->isActive()) return;
    hasRoutines_ = true;
    timers().call(*this, operation, seconds, repeat);
}

void Component::cancelCalls(std::string_view operation) {
    if (hasRoutines_) timers().cancelCalls(*this, operation);
}

bool Component::hasCallsWaiting(std::string_view operation) const {
    return hasRoutines_ && timers().hasCalls(*this, operation);
}

}  // namespace engine
