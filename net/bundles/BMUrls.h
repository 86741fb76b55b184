#pragma once

#include <string>

#include "engine/base/OrderedMap.h"

namespace QProject {

/// The content's file "Urls": where those who make bundles try them out before they reach the content server.
struct BMUrls {
    engine::OrderedMap<std::string, std::string> outputs;  ///< folders with new bundles, by platform
    bool downloadFromOutput = false;                       ///< the game takes them from there

    static BMUrls Read();
    /// Address of the folder for this platform; empty unless it is in use.
    std::string Output() const;
};

/// The whole address of what is written with variables, such as "$(DataPath)/new": the folders DataPath,
/// PersistentDataPath and StreamingAssetsPath, and Platform.
std::string ExpandAddress(std::string_view text);

}  // namespace QProject
