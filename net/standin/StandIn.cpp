/*
 * Puts a local server behind a domain of its own when no address of a game server is set. Install
 * builds the server and keeps it in the session, points the settings at it and connects it through
 * SetSilent, which therefore needs the server to exist already. The server's time is the device's
 * plus a shift that MoveClock changes.
 */
#include "net/standin/StandIn.h"

#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "net/NetworkInfos.h"
#include "net/RealTimeController.h"
#include "net/bundles/BuildInfo.h"
#include "net/standin/StandInServer.h"
#include "tools/FastPlay.h"

namespace QProject {

namespace {

struct StandInRun {
    Span clockAhead;  ///< of the device's
    std::shared_ptr<StandInServer> server;
};

/// Services that have an address of their own keep it.
void PointAtStandIn(ServerSettings& settings) {
    const std::string domain(StandIn::kDomain);
    settings.gameServer.set(std::string(BuildInfo::BuildFlavor), "https://game." + domain);
    if (settings.countryService.empty()) settings.countryService = "http://country." + domain;
    if (settings.nameService.empty()) settings.nameService = "names." + domain;
    if (settings.functionsDomain.empty()) {
        settings.functionsRegion = "local";
        settings.functionsProject = "functions";
        // The domain is cut at its first dot: "one.two.three" would give "one" as the domain and
        // "two.three" as the ending.
        settings.functionsDomain = domain.substr(0, domain.find('.'));
        settings.functionsEnding = domain.substr(domain.find('.') + 1);
    }
}

}  // namespace

void StandIn::Install(Json content) {
    if (!NetworkInfos::ServerLogicUrlNew().empty()) return;
    if (content.isAbsent()) {
        const std::string path = Session::current().profile().contentFolder + "/standin.json";
        guarded(path, [&] { content = Json::parse(readText(path)); });
    }
    const DeviceProfile& facts = device().facts();
    // Now is handed over as a function and not as a moment, so a later MoveClock takes effect in
    // the running server.
    sessionState<StandInRun>().server = std::make_shared<StandInServer>(StandInServer::Setup{
        .content = std::move(content),
        .storePath = pathInside(device().saveFolder(), kStoreFile),
        .now = Now,
        .hashKey = NetworkInfos::Settings().hashKey,
        .country = facts.country.empty() ? facts.region : facts.country,
        .takesSettings = BuildInfo::BuildFlavor == "dev" || FastPlay::isWanted(),
    });
    PointAtStandIn(NetworkInfos::Settings());
    SetSilent(false);
}

void StandIn::SetSilent(bool isSilent) {
    constexpr float kForever = 1e9f;
    // The function holds a share of the server and so keeps it alive. It stays with the server of
    // this moment; another one needs a new call.
    const auto answer = [server = sessionState<StandInRun>().server](const WebRequest& request) {
        return server->Answer(request);
    };
    web().setStandIn(std::string(kDomain), answer, isSilent ? kForever : 0);
}

Date StandIn::Now() {
    return clock().nowUtc() + sessionState<StandInRun>().clockAhead;
}

void StandIn::MoveClock(Span by) {
    // Shifts add up: moving by one hour twice puts the clock two hours ahead.
    sessionState<StandInRun>().clockAhead += by;
    if (const Handle<QSystem> system = QSystem::instance()) system->login.GetServerTimeOnly();
    RealTimeController& realTime = *RealTimeController::Instance();
    // A time verified before the shift no longer fits, so it has to be detected again.
    if (realTime.Verified()) realTime.MyStateRef = RealTimeController::MyState::Detect;
}

DESCRIBE(StandIn, Component) {}

}  // namespace QProject
