#pragma once

#include <cstdint>

#include "core/Game.h"

namespace QProject {

/// Addresses of servers and web pages, with what they ask for. They stand in the content's file
/// "servers.json"; what is left empty there isn't used. Without a game server, StandIn takes its place.
struct ServerSettings {
    OrderedMap<std::string, std::string> gameServer;  ///< by build flavour: "https://" and the host
    std::int32_t hashKey = 0;                         ///< of the requests' checksum; see Fhash
    std::string contentServer;                        ///< folder of everything that is downloaded
    std::string timeService;                          ///< tells the time when the game server doesn't
    std::string timeServiceKey;                       ///< a secret: never to be logged
    std::string countryService;                       ///< tells where the player is
    std::string nameService;                          ///< host that makes up names for rivals

    // The functions for users and mails: "https://<region>-<project>.<domain>.<ending>".
    std::string functionsRegion;
    std::string functionsProject;
    std::string functionsDomain;
    std::string functionsEnding;

    // Hosts that are spoken to in plain HTTP.
    std::string olderLogicServer;
    std::string conversionDataServer;  ///< of builds that aren't live

    std::string testAccount;  ///< whose backup developers work with

    std::string storePage;   ///< of the game, in the platform's store
    std::string policyPage;  ///< privacy policy
    std::string socialPage;
    std::string chatPage;

    // In the game service.
    std::string missionLeaderboard;
    std::string gameCenterLeaderboard;
    std::string gameCenterLeaderboardAR;
};

/// Where the servers are, for this flavour of the build.
class NetworkInfos {
public:
    static constexpr std::string_view CDN_SERVER = "127.0.0.1:8088/";
    static constexpr std::string_view SERVER_LOCALHOST_URL = "127.0.0.1";
    static constexpr std::string_view SERVER_LOCALHOST_PORT = "8081";
    static constexpr std::string_view SERVER_LOGIC_LIVE_PORT = "8007";
    static constexpr std::string_view SERVER_LOGIC_BACKUP_PORT = "8007";
    static constexpr std::string_view SERVER_CONVERSION_DATA_PORT = "8087";

    static ServerSettings& Settings();  ///< read on first use

    static std::string ServerLogicUrlNew();  ///< the game server
    static std::string ServerEventUrlNew();  ///< keeps scores and records
    static std::string CdnServer();
    /// Folder of the event bundles on the content server.
    static std::string& CdnEventBundleOutputFolder();

    // See HttpClient. A live build may be told others while it runs: EventStatics::Servers.
    static std::string ServerLogicUrl() { return Settings().olderLogicServer; }
    static std::string ServerLogicPort() { return std::string(SERVER_LOGIC_LIVE_PORT); }
    static std::string ServerLogicBackupUrl();
    static std::string ServerLogicBackupPort();
    static std::string ServerConversionDataUrl();
    static std::string ServerConversionDataPort();

    static std::string FACEBOOK_FANPAGE() { return Settings().socialPage; }
    static std::string DISCORD_FANPAGE() { return Settings().chatPage; }

    /// "http://host:port/api", without the last slash when `api` is empty.
    static std::string GetRequestAPI(std::string_view host, std::string_view port, std::string_view api = {});
};

}  // namespace QProject
