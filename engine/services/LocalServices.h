#pragma once

#include <functional>
#include <memory>
#include <string>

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
struct ServicesProfile;

// Stand-ins for outside services. The names say under which title their calls are noted.

std::unique_ptr<Adverts> makeLocalAdverts(std::string name, const ServicesProfile& profile, bool giveRewards);
std::unique_ptr<NativeAdverts> makeLocalNativeAdverts(const ServicesProfile& profile);
std::unique_ptr<Mediation> makeLocalMediation();
std::unique_ptr<Consent> makeLocalConsent(const ServicesProfile& profile);
std::unique_ptr<Purchases> makeLocalPurchases(const ServicesProfile& profile);
std::unique_ptr<Analytics> makeLocalAnalytics(const ServicesProfile& profile);
std::unique_ptr<Attribution> makeLocalAttribution(const ServicesProfile& profile);
std::unique_ptr<RemoteSettings> makeLocalRemoteSettings(const ServicesProfile& profile);
std::unique_ptr<Account> makeLocalAccount(const ServicesProfile& profile);
std::unique_ptr<Friends> makeLocalFriends();
std::unique_ptr<Notifications> makeLocalNotifications(const ServicesProfile& profile);
std::unique_ptr<OnlineServices> makeLocalOnlineServices();

/// The network that the stand-in's adverts name. It draws none: the game shows a panel for them.
constexpr std::string_view kLocalAdvertNetwork = "local";

/// Asks the player whether to buy, for the store's stand-in. Without one every purchase ends after a second.
using StoreSheet = std::function<void(const std::string& product, std::function<void(bool buys)> answer)>;
StoreSheet& localStoreSheet();

}  // namespace engine
