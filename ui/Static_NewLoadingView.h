#pragma once

#include <cstdint>

#include "engine/base/Log.h"

namespace QProject {

/// The screen that is shown while a scene loads.
class Static_NewLoadingView {
public:
    enum class LoadingType : std::int32_t {
        First = 0,   ///< to the map, for the first time
        LoadIn = 1,  ///< into a battle
        LoadOut = 2  ///< back to the map
    };
    static void Show(LoadingType /*type*/) { UNBUILT("Static_NewLoadingView.Show"); }
    static void Hide() { UNBUILT("Static_NewLoadingView.Hide"); }
};

}  // namespace QProject
