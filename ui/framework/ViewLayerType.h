#pragma once

#include <cstdint>
#include <string_view>

namespace Wrenkit::UI {

/// The layers in which screens lie, from back to front. Each draws its screens in a hundred of its own.
enum class ViewLayerType : std::int32_t {
    None = -1,  ///< in no layer: waiting in the cache
    Background = 0,
    Main = 1,  ///< full screens
    Navigation = 2,
    Top = 3,      ///< bars along the upper side
    Topmost = 4,  ///< popups
    Tutorial = 5,
    TutorialBlock = 6,  ///< takes all touches while a tutorial animation plays
    BlockEvent = 7,     ///< takes all touches while input is blocked
    Highest = 8,        ///< loading screens
    Count = 9
};

std::string_view NameOf(ViewLayerType layer);

/// `Main` for a name that is none. Letter case counts.
ViewLayerType GetLayerTypeByString(std::string_view name);

}  // namespace Wrenkit::UI
