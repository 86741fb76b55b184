#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Fetches bundles from the content server.
class DownloadManager {
public:
    static void Cleanup() { UNBUILT("DownloadManager.Cleanup"); }
};

}  // namespace QProject
