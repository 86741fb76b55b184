#pragma once

#include <functional>

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace QProject {

struct BattleConfig;

namespace theme {

/// Outside services, and what they know of the player.
class ServiceHooks : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    static std::string GetAdvertisingId();
    std::string GetUserId() const;
    bool isPaidUser() const;
    int GetUserTypeLTV() const;  ///< 0 to 9 by the money spent
    void SetUserPropertiesFirebase();
    void FetchFirebaseRemoteConfigs();
    void CheckingAppsflyerConversionData();
    /// Without network it tells the player instead.
    void ExecuteFunctionWithNetworkStatus(const std::function<void()>& callback);
    void ActivityBtnClick();
    void OpenStoreToRate();
    void CheckSpecialOfferAndTargerUserOffer();  ///< no special offer of the server's is due any more
    static bool IsUseRovivuSpawnV2(const Shared<BattleConfig>& battle);
    static bool IsUseRovivuSpawnV3(const Shared<BattleConfig>& battle);

    void FetchInboxAsync();  ///< has the service fill the player's mailbox, then reads it
    void GetMailboxData();
    void CheckMailBox() { GetMailboxData(); }
    void CheckToCreateUser(const std::string& globaluserid);  ///< makes the player known to that service

private:
    Routine FetchInbox();
    Routine ReadMailbox();
};

}  // namespace theme
}  // namespace QProject
