#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

struct LoginResponse;
struct OlderServerOffers;

/// The time by which all events, offers and daily gifts go, and some switches of the offers. Once the server
/// has told its time, changing the device's clock changes nothing.
class ServerConfigManager {
public:
    static constexpr std::string_view dateTimeFormat = "yyyy/MM/dd HH:mm:ss";  ///< of the game's servers
    /// "1" in developer mode: the device's clock counts, whatever servers say.
    static constexpr std::string_view PREF_USE_DEVICE_TIME = "use_device_time";

    static bool HaveServerTime();  ///< until then the time is the device's own
    static Date Now();             ///< in whole seconds
    static void SetServerTime(const Date& time);
    /// Reads the time that a server has told: with a format by ParseDateTime, else in any usual form. False,
    /// and the clock goes on as before, when the text is no date.
    static bool GetServerTimeOnly(std::string_view data, std::string_view format = {});
    /// In the servers' form, also with dashes or dots for its slashes. Throws FormatError.
    static Date ParseDateTime(std::string_view dateTimeStr);
    static const std::string& servertime();  ///< the text last told
    static std::int64_t lServerTime();       ///< Now as a file time: ticks since 1601
    static Date FromFileTime(std::int64_t fileTime);
    static Date currentServerTime();  ///< as last told; not set before

    // --- The login ----------------------------------------------------------------------------------------

    static bool IsLogged();  ///< or the login has failed
    static bool IsEnableGiftCode();
    static bool& IsEnableMailBox();  ///< the network was there when the player entered the game
    static int StatusForceUpdate();  ///< -1: not known
    /// False when the reply has no readable time; the rest counts all the same.
    static bool InitLoginDataFromServer(const LoginResponse& reply);
    static void LoginDataFail();

    // --- Whether the player is one of a segment; "ALL" and "all" are everybody ---------------------------

    static bool IsValidRegisterUser(std::string_view registerSeg);  ///< "NEW" or "OLD"; empty: everybody
    static bool IsValidPaymentSegment(
        std::string_view paymentSegment);                          ///< "PAID" or "FREE"; empty: everybody
    static bool IsValidCountries(std::string_view listCountries);  ///< "VN;US"
    static bool IsValidCountriesForSpeicalOffer(std::string_view list) { return IsValidCountries(list); }
    static bool IsValidPlatform(std::string_view strPlatform);  ///< "ANDROID", "IOS" or "WP"
    static constexpr bool isWPPlatform() { return false; }
    /// "countries*payment*register*suffix". The suffix is left empty for a player who isn't one of it.
    static bool IsValidSegment(std::string_view seg, std::string& suffix);

    // --- No server changes these any more -----------------------------------------------------------------

    static OlderServerOffers& Offers();
    static constexpr int battleRespawnPrice() { return 10; }
    static constexpr int respawnTimeImmortal() { return 8; }  ///< seconds
    static constexpr bool isReSpawnUsingGrenades() { return false; }
    // Packs that the world map shows at its first, second and later visits.
    static constexpr int maxPacksAtLogin() { return 3; }
    static constexpr int maxPacksIn1stBackToWorldmap() { return 2; }
    static constexpr int maxPacskIn2ndBackToWorldmap() { return 2; }
    static constexpr bool IsAlienBlood() { return false; }
    static constexpr bool isSaleOffEventEnable() { return false; }
    static constexpr std::string_view saleoffEventConfigSuffix() { return ""; }
    static constexpr int specialOfferForm() { return -1; }
    static constexpr int specialOfferPackId() { return 0; }
    static constexpr bool isSplitUserSegment() { return false; }
    // Some months after its event a skin is reduced by so many percent.
    static constexpr int SkinShopSaleOffMonth() { return 6; }
    static constexpr int SkinShopSaleOffRate() { return 20; }
};

}  // namespace QProject
