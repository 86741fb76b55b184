/*
 * Passes events, ad revenue and install data between the game and the attribution service. Init()
 * connects the callbacks and starts the service. An event goes out directly through
 * trackRichEvent(), or is put into a stored queue by cacheRichEvent(), from which frame() later
 * sends it by the same path. Answers about the install are boiled down to a short text for
 * Firebase.
 */
#include "services/analytics/AppsFlyerManager.h"

#include "config/abtest/ABTestManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Stored.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/services/Attribution.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "net/bundles/BuildInfo.h"
#include "services/ServiceSettings.h"
#include "services/analytics/FirebaseManager.h"
#include "services/analytics/TrackingManager.h"

namespace QProject {

namespace {

constexpr StoredRecord<AppsFlyerManager::Queue> kUnsentEvents{"appsflyer_cached_events"};

struct AttributionLink {
    bool isInited = false;
    std::function<void(const std::string&)> appOpenHandler;
};

void AddApplication(AppsFlyerManager::Values& values) {
    values.set("app_version", device().application().version);
    values.set("device_model", device().facts().model);
}

Json AsParameters(const AppsFlyerManager::Values& values) {
    Json parameters = Json::object();
    for (const auto& [key, value] : values) parameters.set(key, value);
    return parameters;
}

}  // namespace

void AppsFlyerManager::Init() {
    // The exchange sets the flag and returns its old value, so a second call leaves here and the
    // callbacks aren't added twice.
    if (std::exchange(sessionState<AttributionLink>().isInited, true)) return;
    Attribution& service = *services().attribution;
    // Both callbacks are in place before start(), so that nothing the service reports while
    // starting is missed.
    service.opened.add(onAppOpenAttribution);
    service.converted.add(onConversionDataSuccess);
    service.start(ServiceSettings::Get().attributionKey, "");
    service.setDebugging(BuildInfo::BuildFlavor != "live");
}

std::string AppsFlyerManager::GetAppsFlyerId() {
    return services().attribution->installation();
}

// --- Sending ----------------------------------------------------------------------------------------------

void AppsFlyerManager::trackRichEvent(const std::string& eventName, Values& values) {
    const Handle<QSystem> system = QSystem::instance();
    // These entries are written into the caller's map and replace those with the same key. Without
    // a system the test and config entries are blank. A queued event gets them when it is sent, so
    // they describe that moment and not the one when it was cached.
    values.set("ab_test_info", system ? ABTestManager::ToAFLLog() : "");
    AddApplication(values);
    values.set("cnd_version", system ? system->features.hb4ConfigBundleVersion : "");
    services().attribution->event(eventName, AsParameters(values));
}

void AppsFlyerManager::trackAdRevenue(const std::string& monetizationNetwork,
                                      const std::string& mediationNetwork, double revenue,
                                      const std::string& currency, Values additionalParameters) {
    // The map came by value, so the caller's own stays as it was.
    AddApplication(additionalParameters);
    // Currency comes before revenue here, the reverse of this method's parameters.
    services().attribution->advertRevenue({monetizationNetwork, mediationNetwork, currency, revenue},
                                          AsParameters(additionalParameters));
}

// --- The queue --------------------------------------------------------------------------------------------

AppsFlyerManager::Queue& AppsFlyerManager::CachedEvents() {
    return *kUnsentEvents;
}

void AppsFlyerManager::cacheRichEvent(const std::string& eventName, const Values& values) {
    CachedEvents().add({eventName, values});
    // Saved with each event, so that it is still there if the game ends before it is sent.
    kUnsentEvents.Save();
}

void AppsFlyerManager::frame() {
    constexpr float kSecondsBetween = 1;
    // More than a second must have passed since the last sending. The network is asked last, and
    // just when something waits.
    if (clock().time() - lastResend <= kSecondsBetween || CachedEvents().empty() || !web().isReachable())
        return;
    // A copy, because the entry is removed before it is sent, and trackRichEvent() adds to the map
    // it gets.
    auto [name, values] = CachedEvents().first();
    CachedEvents().removeAt(0);
    // The shorter queue is stored before the sending. If the game ends in between, the event is
    // lost rather than sent twice.
    kUnsentEvents.Save();
    trackRichEvent(name, values);
    log::warning("--> Appsflyer: Resend " + name);
    lastResend = clock().time();
}

// --- What the service tells -------------------------------------------------------------------------------

std::function<void(const std::string&)>& AppsFlyerManager::AppOpenAttributionHandler() {
    return sessionState<AttributionLink>().appOpenHandler;
}

void AppsFlyerManager::onAppOpenAttribution(const std::string& attributionData) {
    // Without a handler the report is dropped; it isn't kept for one that is set later.
    if (const auto& handler = AppOpenAttributionHandler()) handler(attributionData);
}

void AppsFlyerManager::onConversionDataSuccess(const std::string& conversionData) {
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("tq9r: start onConversionDataSuccess " +
                                                      conversionData);
    const Json data = Json::tryParse(conversionData);
    // Text that is no JSON object gives "n/a", and an object counts as organic unless its status
    // says otherwise. A "Non-organic" one with campaign 42 gives "non-organic-user;42", and
    // without a campaign "non-organic-user;nil".
    std::string summary = data.isObject() ? "organic-user;-1" : "n/a";
    if (data["af_status"].asText() == "Non-organic")
        summary =
            "non-organic-user;" + (data["campaign_id"].isAbsent() ? "nil" : data["campaign_id"].asText());
    TrackingManager::LogFirebase_PreAppsflyerConversionData(summary);
}

DESCRIBE(AppsFlyerManager, Component) {}

}  // namespace QProject
