#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Date.h"

namespace engine {

/// Everything from outside that a run depends on: what device, date, network and services answer. A headless
/// run takes nothing else from the machine, so the same profile and seed give the same run everywhere.
struct RunProfile {
    bool headless = true;
    std::uint64_t seed = 1;

    std::string contentFolder = "content";  ///< shipped files, only read
    std::string saveFolder;                 ///< persistent data; empty: a fresh temporary folder
    Date startDate = Date(2026, 1, 5, 12, 0, 0, DateKind::Utc);  ///< of the wall clock in a headless run

    int screenWidth = 1920;
    int screenHeight = 1080;
    float dotsPerInch = 300;
};

}  // namespace engine
