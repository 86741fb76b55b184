#pragma once

#include <string>

namespace QProject {

/// What a version file holds: {"dataVersion": "4.92"}.
struct VersionInfo {
    std::string dataVersion;
};

}  // namespace QProject
