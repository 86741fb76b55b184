#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

struct LoginResponse;

/// The time by which all events, offers and daily gifts go, and some switches of the offers. Once the server
/// has told its time, changing the device's clock changes nothing.
class ServerConfigManager {
public:
    static bool HaveServerTime();  ///< until then the time is the device's own
    static Date Now();             ///< in whole seconds
    static void SetServerTime(const Date& time);
    /// Reads the time that a server has told. False, and nothing changes, when the text is no date.
    static bool GetServerTimeOnly(std::string_view data);
    static Date currentServerTime();  ///< as last told; not set before

    // --- The login ----------------------------------------------------------------------------------------

    static bool IsLogged();  ///< or the login has failed
    static bool IsEnableGiftCode();
    static bool& IsEnableMailBox();  ///< the network was there when the player entered the game
    static int StatusForceUpdate();  ///< -1: not known
    /// False when the reply has no readable time; the rest counts all the same.
    static bool InitLoginDataFromServer(const LoginResponse& reply);
    static void LoginDataFail();

    // No server changes these any more.
    static constexpr std::string_view saleoffEventConfigSuffix() { return ""; }
    static constexpr int specialOfferForm() { return -1; }
    static constexpr int specialOfferPackId() { return 0; }
    static constexpr bool isSplitUserSegment() { return false; }
    // Some months after its event a skin is reduced by so many percent.
    static constexpr int SkinShopSaleOffMonth() { return 6; }
    static constexpr int SkinShopSaleOffRate() { return 20; }
};

}  // namespace QProject
