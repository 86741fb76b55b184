#include "flow/map/MapGreetings.h"

#include "engine/session/Session.h"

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
    constexpr int kMost = 2;
    return engine::sessionState<Greetings>().count < kMost;
}

bool MapGreetings::Take() {
    if (!HasRoom()) return false;
    ++engine::sessionState<Greetings>().count;
    return true;
}

}  // namespace QProject
