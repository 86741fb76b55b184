#pragma once

#include <string>

#include "engine/session/Session.h"

namespace QProject {

/// Addresses of servers and web pages, with what they ask for. They stand in the content's file
/// "servers.json"; what is left empty there isn't used.
struct ServerSettings {
    std::string contentServer;   ///< folder of everything that is downloaded
    std::string timeService;     ///< tells the time when the game server doesn't
    std::string timeServiceKey;  ///< a secret: never to be logged
    std::string storePage;       ///< of the game, in the platform's store
    std::string policyPage;      ///< privacy policy
};

/// Where the servers are.
class NetworkInfos {
public:
    static ServerSettings& Settings();  ///< read on first use

    /// Folder of the event bundles on the content server.
    static std::string& CdnEventBundleOutputFolder() { return engine::sessionState<Folders>().events; }

private:
    struct Folders {
        std::string events;
    };
};

}  // namespace QProject
