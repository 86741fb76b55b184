#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/EventManager.h"

namespace QProject {

enum class TechEffectType : std::int32_t;
struct TechEffectData;

enum class TechHudAction : std::int32_t { ActiveTechEffect = 0, DisableTechEffect = 1, FlashTechEffect = 2 };

/// What the list of working techs can be asked for. Travels on the bus of GameDirector. An action that is
/// none throws here, in the sender.
struct TechHudActionEvent : IEvent {
    explicit TechHudActionEvent(std::string query);
    /// It works now: its name, and what it changes by how many percent, as in "HP/S" and "-".
    static TechHudActionEvent Active(const TechEffectData& tech, std::string_view what, std::string_view sign,
                                     float percent);
    static TechHudActionEvent Disabled(TechEffectType tech);

    std::string QueryStr;  ///< see Query
    TechHudAction ActionType;
};

}  // namespace QProject
