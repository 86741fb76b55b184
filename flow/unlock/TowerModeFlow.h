#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

/// Opens the tower on the world map.
class TowerModeFlow {
public:
    /// Bundles without which it can't be entered.
    static List<std::string> GetMainBundleToDownload() {
        UNBUILT("TowerModeFlow.GetMainBundleToDownload");
        return {};
    }
};

}  // namespace QProject
