/*
 * Makes the event's controller reachable throughout the session, answers which of the two spaces
 * counts, and scales card rewards by box level.
 */
#include "meta/shorttime/EventShortTimeController.h"

#include "data/Stored.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

namespace {
// Kept apart from the component, so the static questions have an answer even before a controller
// exists.
struct SpecialSpace {
    Handle<EventShortTimeController> instance;
    bool isNormalForced = false;
};
}  // namespace

// A controller created later takes the place of the earlier one.
void EventShortTimeController::created() {
    sessionState<SpecialSpace>().instance = this;
}

Handle<EventShortTimeController> EventShortTimeController::Instance() {
    return sessionState<SpecialSpace>().instance;
}

// False without a controller, and false while the normal space is forced, even if the event's
// state says otherwise.
bool EventShortTimeController::IsInSpecialSpace() {
    const SpecialSpace& space = sessionState<SpecialSpace>();
    const EventShortTimeController* event = space.instance.get();
    return event && event->InSpecialSpace() && !space.isNormalForced;
}

// Returned by reference: whoever sets it has to put it back.
bool& EventShortTimeController::ForceNormalSpace() {
    return sessionState<SpecialSpace>().isNormalForced;
}

void EventShortTimeController::OnBackUGUI(Wrenkit::UI::ViewLayerType) {
    UNBUILT("EventShortTimeController.OnBackUGUI");
}

int EventShortTimeController::GetMilestoneRewardMultipliedCardCount(int cards) {
    // The stored level counts, or 1 if none was stored, and not the present one that the spinner's
    // cards go by.
    constexpr Stored<int> StartEventPlayerGachaLevel{"start_est_player_gacha_level", 1};
    return BoxGachaManager::GetMultipliedCardCount(cards, StartEventPlayerGachaLevel, false);
}

int EventShortTimeController::GetSpinnerMultipliedCardCount(int cards) {
    return BoxGachaManager::GetMultipliedCardCount(cards, BoxGachaManager::PlayerGachaLevel(), true);
}

bool EventShortTimeController::SpinAvailable() const {
    UNBUILT("EventShortTimeController.SpinAvailable");
    return false;
}

Handle<Sprite> EventShortTimeController::GetSpriteRGBA(std::string_view) const {
    UNBUILT("EventShortTimeController.GetSpriteRGBA");
    return nullptr;
}

Handle<Sprite> EventShortTimeController::GetSpriteRGB(std::string_view) const {
    UNBUILT("EventShortTimeController.GetSpriteRGB");
    return nullptr;
}

DESCRIBE(EventShortTimeController, Component) {}

}  // namespace QProject
