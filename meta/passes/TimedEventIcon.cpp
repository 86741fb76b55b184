#include "meta/passes/TimedEventIcon.h"

#include "engine/session/Session.h"

namespace QProject {

namespace {
struct EventIcons {
    OrderedMap<EventID, Handle<TimedEventIcon>> byEvent;
};
}  // namespace

void TimedEventIcon::created() {
    sessionState<EventIcons>().byEvent.set(Event(), this);
}

Handle<TimedEventIcon> TimedEventIcon::Of(EventID event) {
    return sessionState<EventIcons>().byEvent.get(event);
}

}  // namespace QProject
