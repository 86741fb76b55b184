#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// The time by which all events, offers and daily gifts go, and some switches of the offers. Once the server
/// has told its time, changing the device's clock changes nothing.
class ServerConfigManager {
public:
    static bool HaveServerTime();  ///< until then the time is the device's own
    static Date Now();             ///< in whole seconds
    static void SetServerTime(const Date& time);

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
