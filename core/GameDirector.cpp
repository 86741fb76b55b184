#include "core/GameDirector.h"

#include "engine/session/Session.h"

namespace QProject {

namespace {
struct ScreenBus {
    EventManager events;
};
}  // namespace

EventManager& GameDirector::Events() {
    return sessionState<ScreenBus>().events;
}

}  // namespace QProject
