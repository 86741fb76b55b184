#include "flow/map/MapGreetings.h"

#include "engine/session/Session.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

namespace {
struct Greetings {
    int count = 0;
};
}  // namespace

void MapGreetings::BeginVisit() {
    engine::sessionState<Greetings>() = {};
}

bool MapGreetings::HasRoom() {
    return engine::sessionState<Greetings>().count == 0;
}

bool MapGreetings::Take() {
    if (!HasRoom()) return false;
    ++engine::sessionState<Greetings>().count;
    return true;
}

bool MapGreetings::TakeOutsideEvent() {
    return !EventShortTimeController::IsInSpecialSpace() && Take();
}

}  // namespace QProject
