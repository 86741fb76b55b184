#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/routine/Routine.h"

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
    /// The bundle of that file name is on the device.
    static bool IsBundleCached(std::string_view /*bundle*/) {
        UNBUILT("DownloadManager.IsBundleCached");
        return false;
    }
    /// Ends when the bundle of that file name is on the device, and also when it can't come.
    static engine::Routine WaitDownload(std::string /*bundle*/) {
        UNBUILT("DownloadManager.WaitDownload");
        co_return;
    }
    static int ProcessingCount() { return -1; }  ///< bundles on their way; -1 before it is started
};

}  // namespace QProject
