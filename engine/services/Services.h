#pragma once

#include <memory>
#include <string>

#include "engine/base/List.h"
#include "engine/services/CrashNotes.h"

namespace engine {

class Account;
class Adverts;
class Analytics;
class Attribution;
class Consent;
class Friends;
class Mediation;
class NativeAdverts;
class Notifications;
class OnlineServices;
class Purchases;
class RemoteSettings;

/// All outside services of the run. Each begins as a local stand-in that needs no network and ends what it is
/// asked for as the run's profile says. A real one can take its place.
struct Services {
    Services();
    ~Services();

    std::unique_ptr<Mediation> mediation;
    std::unique_ptr<Adverts> rewardedAdverts;
    std::unique_ptr<Adverts> interstitials;
    std::unique_ptr<NativeAdverts> nativeAdverts;
    std::unique_ptr<Consent> consent;
    std::unique_ptr<Purchases> purchases;
    std::unique_ptr<Analytics> analytics;
    std::unique_ptr<Attribution> attribution;
    std::unique_ptr<RemoteSettings> remoteSettings;
    std::unique_ptr<Account> account;
    std::unique_ptr<Friends> friends;
    std::unique_ptr<Notifications> notifications;
    std::unique_ptr<OnlineServices> online;
    CrashNotes crashNotes;

    /// What the stand-ins were asked for, newest last: "purchases.buy com.example.gold". Older lines are
    /// dropped.
    List<std::string> calls;

    void applicationPaused(bool paused);
};

Services& services();

}  // namespace engine
