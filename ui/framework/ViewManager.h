#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Log.h"

namespace Wrenkit::UI {

enum class ViewLayerType : std::int32_t {
    None = -1,
    Background = 0,
    Main = 1,
    Navigation = 2,
    Top = 3,
    Topmost = 4,
    Tutorial = 5,
    TutorialBlock = 6,
    BlockEvent = 7,
    Highest = 8
};

/// The layers of screens.
class ViewManager {
public:
    static int GetViewCount(ViewLayerType /*layer*/) {
        UNBUILT("ViewManager.GetViewCount");
        return 0;
    }
    static void PreloadView(std::string_view /*screen*/) { UNBUILT("ViewManager.PreloadView"); }
};

}  // namespace Wrenkit::UI
