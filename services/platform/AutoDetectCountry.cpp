/*
 * Asks a web service for the player's country in two ways. StartGetCountryCode launches Detect,
 * which waits for the network, stores the answer in the game system and raises the flag that IsKR
 * reads. GetCountryCode sends its own request with a time limit and only returns the code. Until
 * Detect has raised the flag, IsKR answers from its default value.
 */
#include "services/platform/AutoDetectCountry.h"

#include "core/CDebug.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "core/util/Utils.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/session/Session.h"
#include "engine/web/Web.h"
#include "net/Fetch.h"
#include "net/NetworkInfos.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

// A reply with countryCode "KR" gives "KR". A countryCode that is missing or isn't text gives an
// empty string, which both callers take as no country found.
static std::string CountryIn(const WebCall& call) {
    const Json reply = Json::tryParse(call.text());
    return reply["countryCode"].isText() ? reply["countryCode"].asText() : "";
}

Handle<AutoDetectCountry> AutoDetectCountry::instance() {
    return single<AutoDetectCountry>();
}

std::string AutoDetectCountry::getCountryCodeURL() {
    return NetworkInfos::Settings().countryService + "/json";
}

bool AutoDetectCountry::IsKR() {
    return sessionState<Languages>().AutoCountryUseLanguages == CountryUseLanguages::KR;
}

void AutoDetectCountry::StartGetCountryCode() {
    AutoDetectCountry& detector = *instance();
    detector.timeGet = QUtil::GetNumberOfMiliSecondsFromMilestone();
    // Reset before the routine starts, so that anyone waiting on it sees this request and not an
    // earlier one.
    detector.completedGetCountryCode = false;
    detector.ctCodeDebug = User().countryCode;
    detector.start(detector.Detect());
}

Routine AutoDetectCountry::Detect() {
    // The game system may not exist yet when this starts, so its pointer is tested before the
    // network is asked about.
    co_await until([] { return QSystem::instance() && QSystem::instance()->isNetworkAvailable(); });
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("tq9r: GetCountryCode");
    // The callback is empty on purpose: the routine waits for the call below and reads the result
    // from it.
    const WebCall call = web().send(WebRequest::get(getCountryCodeURL()), *this, [](const WebCall&) {});
    const Wait done = call.done();
    co_await done;

    if (call.result() != WebResult::Success) {
        CDebug::Log(call.error());
    } else if (const std::string country = CountryIn(call); !country.empty()) {
        QSystem::instance()->features.countryAutoDetect = country;
        isAutoCountry = true;
        if (GFramework::Utils::is_KR())
            sessionState<Languages>().AutoCountryUseLanguages = CountryUseLanguages::KR;
    }
    ctCodeDebug = "countryCode [" + User().countryCode + "]";
    // Reached after an error or an empty answer too, so it means that the attempt is over. Whether
    // a country was found is told by isAutoCountry.
    completedGetCountryCode = true;
}

Task<std::string> AutoDetectCountry::GetCountryCode() {
    constexpr float kTimeOut = 10;
    const Task<WebCall> fetch = Fetch(WebRequest::get(getCountryCodeURL()), kTimeOut);
    const WebCall call = co_await fetch;
    const std::string country = CountryIn(call);
    log::warning("Get country code = " + country);
    co_return country;
}

DESCRIBE(AutoDetectCountry, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

}  // namespace QProject
