#include "net/standin/StandIn.h"

#include "core/system/QSystem.h"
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

struct StandInClock {
    Span ahead;  ///< of the device's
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
    const auto server = std::make_shared<StandInServer>(StandInServer::Setup{
        .content = std::move(content),
        .storePath = pathInside(device().saveFolder(), kStoreFile),
        .now = Now,
        .hashKey = NetworkInfos::Settings().hashKey,
        .country = facts.country.empty() ? facts.region : facts.country,
        .takesSettings = BuildInfo::BuildFlavor == "dev" || FastPlay::isWanted(),
    });
    PointAtStandIn(NetworkInfos::Settings());
    web().setStandIn(std::string(kDomain),
                     [server](const WebRequest& request) { return server->Answer(request); });
}

Date StandIn::Now() {
    return clock().nowUtc() + sessionState<StandInClock>().ahead;
}

void StandIn::MoveClock(Span by) {
    sessionState<StandInClock>().ahead += by;
    if (const Handle<QSystem> system = QSystem::instance()) system->GetServerTimeOnly();
    RealTimeController& realTime = *RealTimeController::Instance();
    if (realTime.Verified()) realTime.MyStateRef = RealTimeController::MyState::Detect;
}

DESCRIBE(StandIn, Component) {}

}  // namespace QProject
