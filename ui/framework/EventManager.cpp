/*
 * Hands events to receivers in joining order, and holds changes to the list back until `Update`.
 */
#include "ui/framework/EventManager.h"

#include <algorithm>

#include "engine/session/Session.h"

namespace Wrenkit::UI {

EventManager& EventManager::GetInstance() {
    return engine::sessionState<EventManager>();
}

void EventManager::PostEvent(const UIEvent& event) {
    // The list itself only changes in `Update`.
    for (IEventReceiver* receiver : eventReceivers) {
        if (std::ranges::find(leaving, receiver) == leaving.end()) receiver->OnEvent(event);
    }
}

void EventManager::Update() {
    for (IEventReceiver* receiver : joining) {
        // Registering twice still brings each event once.
        if (std::ranges::find(eventReceivers, receiver) == eventReceivers.end()) {
            eventReceivers.push_back(receiver);
        }
    }
    joining.clear();
    // Leaving comes after joining, so a receiver that did both since the last `Update` is out,
    // whichever it did first.
    for (IEventReceiver* receiver : leaving) {
        const auto place = std::ranges::find(eventReceivers, receiver);
        if (place != eventReceivers.end()) eventReceivers.erase(place);
    }
    leaving.clear();
}

}  // namespace Wrenkit::UI
