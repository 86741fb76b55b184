#include "meta/shorttime/EventShortTimeController.h"

#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {
struct SpecialSpace {
    Handle<EventShortTimeController> instance;
    bool isNormalForced = false;
};
}  // namespace

void EventShortTimeController::created() {
    sessionState<SpecialSpace>().instance = this;
}

Handle<EventShortTimeController> EventShortTimeController::Instance() {
    return sessionState<SpecialSpace>().instance;
}

bool EventShortTimeController::IsInSpecialSpace() {
    const SpecialSpace& space = sessionState<SpecialSpace>();
    const EventShortTimeController* event = space.instance.get();
    return event && event->CurMyState == MyState::InSpecialSpaceEvent && !space.isNormalForced;
}

bool& EventShortTimeController::ForceNormalSpace() {
    return sessionState<SpecialSpace>().isNormalForced;
}

DESCRIBE(EventShortTimeController, Component) {}

}  // namespace QProject
