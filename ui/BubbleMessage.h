#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// A short text that rises and fades.
class BubbleMessage {
public:
    static void Show(std::string_view /*text*/) { UNBUILT("BubbleMessage.Show"); }
};

}  // namespace QProject
