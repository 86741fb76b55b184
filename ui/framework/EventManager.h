#pragma once

#include <vector>

#include "ui/framework/UIEvent.h"

namespace Wrenkit::UI {

/// The bus of the screens' own events: presses, drags, answers. Who joins or leaves does so at the next
/// `Update`, so receivers may do both while they are told of an event; who has left is told nothing more.
class EventManager {
public:
    static EventManager& GetInstance();

    void RegisterEventReceiver(IEventReceiver& receiver) { joining.push_back(&receiver); }
    void UnRegisterEventReceiver(IEventReceiver& receiver) { leaving.push_back(&receiver); }

    /// Every receiver hears every event, in the order in which they joined.
    void PostEvent(const UIEvent& event);

    void Update();  ///< once per frame

private:
    std::vector<IEventReceiver*> eventReceivers, joining, leaving;
};

}  // namespace Wrenkit::UI
