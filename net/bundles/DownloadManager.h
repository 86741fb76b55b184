#pragma once

#include <functional>

#include "engine/base/Log.h"

namespace QProject {

/// Fetches bundles from the content server.
class DownloadManager {
public:
    static void Cleanup() { UNBUILT("DownloadManager.Cleanup"); }
    /// It was started, but the list of bundles never came.
    static bool isFailToLoadOrDownloadBMData() {
        UNBUILT("DownloadManager.isFailToLoadOrDownloadBMData");
        return false;
    }
    static void Init(const std::function<void()>& ended) {
        UNBUILT("DownloadManager.Init");
        ended();
    }
    static int ProcessingCount() { return -1; }  ///< bundles on their way; -1 before it is started
};

}  // namespace QProject
