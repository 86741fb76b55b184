#pragma once

#include <cstdint>
#include <string>

#include "core/EventManager.h"
#include "core/Game.h"

namespace QProject {

enum class MailBoxUiAction : std::int32_t {
    MailSelectChange = 0,  ///< index
    RefrestCurMailItem = 1
};

/// From a row or the open mail to their screen. Travels on the bus of GameDirector.
struct MailBoxUIActionEvent : IEvent {
    explicit MailBoxUIActionEvent(std::string query);

    std::string QueryStr;
    MailBoxUiAction ActionType;
};

/// Mails have arrived.
struct OnHaveNewMailEvent : IEvent {
    explicit OnHaveNewMailEvent(int count) : NewInbox(count) {}

    int NewInbox;
};

}  // namespace QProject
