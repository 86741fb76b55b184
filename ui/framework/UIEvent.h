#pragma once

#include <cstdint>
#include <string>

#include "engine/base/List.h"

namespace Wrenkit::UI {

enum class UIEventType : std::int32_t {
    UserEvent = 0,  ///< of game code: "Render" and "Refresh"
    ButtonClicked = 1,
    BeginDrag = 2,
    Drag = 3,
    EndDrag = 4,
    Question = 5,
    Message = 6,
    ViewGraph = 7,
    WaitEvent = 8,
    Tutorial = 9,
    NumEventType = 10
};

/// Whoever posts events: screens and the widgets on them.
class IEventSender {
public:
    virtual ~IEventSender() = default;
};

struct UIEvent {
    IEventSender* sender = nullptr;
    UIEventType type = UIEventType::UserEvent;
    std::string name;
    engine::List<std::string> parameters;
};

class IEventReceiver {
public:
    virtual ~IEventReceiver() = default;
    /// True: the event is done with, nobody below hears it.
    virtual bool OnEvent(const UIEvent& event) = 0;
};

}  // namespace Wrenkit::UI
