#pragma once

#include <memory>
#include <string>

namespace engine {

class Account;
class Adverts;
class Analytics;
class Consent;
class Friends;
class Notifications;
class Purchases;
class RemoteSettings;
struct ServicesProfile;

// Stand-ins for outside services. The names say under which title their calls are noted.

std::unique_ptr<Adverts> makeLocalAdverts(std::string name, const ServicesProfile& profile, bool giveRewards);
std::unique_ptr<Consent> makeLocalConsent(const ServicesProfile& profile);
std::unique_ptr<Purchases> makeLocalPurchases(const ServicesProfile& profile);
std::unique_ptr<Analytics> makeLocalAnalytics(std::string name, const ServicesProfile& profile);
std::unique_ptr<RemoteSettings> makeLocalRemoteSettings(const ServicesProfile& profile);
std::unique_ptr<Account> makeLocalAccount(const ServicesProfile& profile);
std::unique_ptr<Friends> makeLocalFriends();
std::unique_ptr<Notifications> makeLocalNotifications(const ServicesProfile& profile);

}  // namespace engine
