#pragma once

#include <string_view>

namespace QProject {

/// What this build is.
struct BuildInfo {
    static constexpr int BuildNumber = 100009263;
    static constexpr std::string_view BuildVersion = "1.0.0";
    static constexpr std::string_view BuildFlavor = "live";  ///< dev, beta, uat or live
};

}  // namespace QProject
