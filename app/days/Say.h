#pragma once

#include <cstdio>
#include <string_view>

#include "engine/base/Format.h"

namespace QProject {

/// A line for whoever watches the bot.
template <class... Args>
void Say(std::string_view pattern, const Args&... values) {
    std::printf("%s\n", engine::format(pattern, values...).c_str());
    std::fflush(stdout);
}

}  // namespace QProject
