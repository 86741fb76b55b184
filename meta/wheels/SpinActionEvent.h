#pragma once

#include <any>
#include <string>

#include "core/EventManager.h"
#include "core/Game.h"

namespace QProject {

enum class SpinAction : std::int32_t { Purchase, ShowInfo, Hide, Try, SpinDone, Reset };

/// What the player has done on the screen of the mystery spin.
struct SpinActionEvent : IEvent {
    SpinActionEvent(std::string query, std::any data);

    std::string QueryStr;
    SpinAction UIActionType;
    std::any Data;  ///< a copy of the screen's state at that moment
};

enum class IAPAction : std::int32_t { IAPSuccessful };

/// A purchase in the store has ended. Its key "recommendtype" names the kind of the pack.
struct IAPActionEvent : IEvent {
    explicit IAPActionEvent(std::string query);

    std::string QueryStr;
    IAPAction ActionType;
};

}  // namespace QProject
