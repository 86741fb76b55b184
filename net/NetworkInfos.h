#pragma once

#include <string>

#include "engine/session/Session.h"

namespace QProject {

/// Where the servers are.
class NetworkInfos {
public:
    /// Folder of the event bundles on the content server.
    static std::string& CdnEventBundleOutputFolder() { return engine::sessionState<Folders>().events; }

private:
    struct Folders {
        std::string events;
    };
};

}  // namespace QProject
