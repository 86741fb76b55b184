#include "engine/services/Services.h"

#include "engine/services/Account.h"
#include "engine/services/Adverts.h"
#include "engine/services/Analytics.h"
#include "engine/services/Attribution.h"
#include "engine/services/Consent.h"
#include "engine/services/Friends.h"
#include "engine/services/LocalServices.h"
#include "engine/services/Mediation.h"
#include "engine/services/NativeAdverts.h"
#include "engine/services/Notifications.h"
#include "engine/services/OnlineServices.h"
#include "engine/services/Purchases.h"
#include "engine/services/RemoteSettings.h"
#include "engine/session/Session.h"

namespace engine {

// Nothing in here may call `services()`: the session keeps the set only once this has ended, so
// such a call would begin another.
Services::Services() {
    const ServicesProfile& profile = Session::current().profile().services;
    mediation = makeLocalMediation();
    rewardedAdverts = makeLocalAdverts("rewardedAdverts", profile, true);
    interstitials = makeLocalAdverts("interstitials", profile, false);
    nativeAdverts = makeLocalNativeAdverts(profile);
    consent = makeLocalConsent(profile);
    purchases = makeLocalPurchases(profile);
    analytics = makeLocalAnalytics(profile);
    attribution = makeLocalAttribution(profile);
    remoteSettings = makeLocalRemoteSettings(profile);
    account = makeLocalAccount(profile);
    friends = makeLocalFriends();
    notifications = makeLocalNotifications(profile);
    online = makeLocalOnlineServices();
}

// Defined here because deleting the services needs their full types, which the header only names.
Services::~Services() = default;

void Services::applicationPaused(bool paused) {
    const std::initializer_list<Service*> all = {
        rewardedAdverts.get(), interstitials.get(), nativeAdverts.get(), consent.get(),
        purchases.get(),       analytics.get(),     attribution.get(),   remoteSettings.get(),
        account.get(),         friends.get(),       notifications.get()};
    // Called unchecked, so a listed service may be replaced but not left empty.
    for (Service* service : all) service->applicationPaused(paused);
}

Services& services() {
    return sessionState<Services>();
}

}  // namespace engine
