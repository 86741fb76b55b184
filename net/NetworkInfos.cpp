/*
 * Works out which server to talk to from the build flavour, the settings file and what
 * EventStatics::Servers holds at the moment. The settings and the event bundle folder live
 * together in one session state, and both accessors return references into it, so a change made
 * through them is seen by later callers. The other addresses are put together anew on each call.
 */
#include "net/NetworkInfos.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/BuildInfo.h"

namespace QProject {

DESCRIBE(ServerSettings) {
    FIELDS(gameServer, hashKey, contentServer, timeService, timeServiceKey, countryService, nameService);
    FIELDS(functionsRegion, functionsProject, functionsDomain, functionsEnding);
    FIELDS(olderLogicServer, conversionDataServer, testAccount);
    FIELDS(storePage, policyPage, socialPage, chatPage);
    FIELDS(missionLeaderboard, gameCenterLeaderboard, gameCenterLeaderboardAR);
}

namespace {

struct Loaded {
    ServerSettings settings;
    std::string eventBundleFolder = "Data_v2";

    Loaded() {
        // The path comes from the current session's profile, so a session has to exist before the
        // settings are first asked for.
        const std::string path = Session::current().profile().contentFolder + "/servers.json";
        guarded(path, [&] {
            // A file that can't be read counts as empty text, and text that yields no settings
            // leaves the defaults of ServerSettings.
            settings =
                fromJsonText<ServerSettings>(tryReadText(path).value_or("")).value_or(ServerSettings());
        });
    }
};

constexpr bool kIsLive = BuildInfo::BuildFlavor == "live";
/// Other flavours talk to servers on the developer's own machine.
constexpr bool kIsPublished = kIsLive || BuildInfo::BuildFlavor == "uat" ||
                              BuildInfo::BuildFlavor == "beta" || BuildInfo::BuildFlavor == "dev";

}  // namespace

ServerSettings& NetworkInfos::Settings() {
    return sessionState<Loaded>().settings;
}

std::string& NetworkInfos::CdnEventBundleOutputFolder() {
    return sessionState<Loaded>().eventBundleFolder;
}

std::string NetworkInfos::ServerLogicUrlNew() {
    return kIsPublished ? Settings().gameServer.get(BuildInfo::BuildFlavor) : "localhost:8081";
}

std::string NetworkInfos::ServerEventUrlNew() {
    if (!kIsPublished) return "localhost:8091";
    const std::string server = ServerLogicUrlNew();
    // Without a game server this stays empty too, instead of becoming a bare "/event" that looks
    // like an address.
    return server.empty() ? "" : server + "/event";
}

std::string NetworkInfos::CdnServer() {
    return isBlank(Settings().contentServer) ? std::string(CDN_SERVER) : Settings().contentServer;
}

std::string NetworkInfos::ServerLogicBackupUrl() {
    const std::string& told = EventStatics::Servers().dynamicLogicServerUrl;
    // The server told at run time counts only in a live build outside the editor; otherwise the
    // backup is the older logic server itself.
    return Device::isEditor() || !kIsLive || told.empty() ? ServerLogicUrl() : told;
}

std::string NetworkInfos::ServerLogicBackupPort() {
    const std::string& told = EventStatics::Servers().dynamicLogicServerPort;
    return !kIsLive || told.empty() ? std::string(SERVER_LOGIC_BACKUP_PORT) : told;
}

std::string NetworkInfos::ServerConversionDataUrl() {
    // A live build has no fallback here: the result is empty until a server is told, and
    // HttpClient then posts nothing.
    return kIsLive ? EventStatics::Servers().dynamicAppsflyerUrl : Settings().conversionDataServer;
}

std::string NetworkInfos::ServerConversionDataPort() {
    return kIsLive ? EventStatics::Servers().dynamicAppsflyerPort : std::string(SERVER_CONVERSION_DATA_PORT);
}

std::string NetworkInfos::GetRequestAPI(std::string_view host, std::string_view port, std::string_view api) {
    // The slash is added here, so api comes without one: port 8081 with "load" ends in
    // ":8081/load", with "/load" it would end in ":8081//load".
    return format("http://{0}:{1}{2}{3}", host, port, api.empty() ? "" : "/", api);
}

}  // namespace QProject
