/*
 * Keeps two flags in the session state, one for prizes and one for other popups, so that a visit
 * to the map isn't crowded. `BeginVisit` clears both; afterwards a popup asks for its place before
 * it appears.
 */
#include "flow/map/MapGreetings.h"

#include <utility>

#include "engine/session/Session.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

namespace {
struct Greetings {
    bool hasPrize = false, hasOther = false;
};
}  // namespace

void MapGreetings::BeginVisit() {
    engine::sessionState<Greetings>() = {};
}

bool MapGreetings::HasRoom() {
    const Greetings& greetings = engine::sessionState<Greetings>();
    return !greetings.hasPrize && !greetings.hasOther;
}

bool MapGreetings::Take() {
    return HasRoom() && TakeBesidePrizes();
}

void MapGreetings::TakeForPrize() {
    engine::sessionState<Greetings>().hasPrize = true;
}

bool MapGreetings::TakeBesidePrizes() {
    // The flag is set and its old value returned in one step: the first caller gets true, later
    // ones false until `BeginVisit`.
    return !std::exchange(engine::sessionState<Greetings>().hasOther, true);
}

bool MapGreetings::TakeOutsideEvent() {
    // The city is checked first, so a refusal there doesn't use up the place.
    return !EventShortTimeController::IsInSpecialSpace() && Take();
}

}  // namespace QProject
