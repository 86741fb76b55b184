#pragma once

#include <any>
#include <string_view>

#include "engine/base/Log.h"

namespace Wrenkit::UI {

/// The values of a screen that its widgets show by key.
class DataBindContext {
public:
    void Set(std::string_view /*key*/, const std::any& /*value*/) { UNBUILT("DataBindContext.Set"); }
};

}  // namespace Wrenkit::UI
