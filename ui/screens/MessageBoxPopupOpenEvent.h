#pragma once

#include <utility>

#include "core/EventManager.h"
#include "ui/navigation/state/MessagePopupData.h"

namespace QProject {

/// Opens the message popup. Travels on the bus of GameDirector.
struct MessageBoxPopupOpenEvent : IEvent {
    explicit MessageBoxPopupOpenEvent(MessagePopupData data) : Data(std::move(data)) {}
    MessagePopupData Data;
};

}  // namespace QProject
