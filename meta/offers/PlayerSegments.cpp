/*
 * Tests the player against the words of a segment: country, payment, registration and platform.
 * IsValidSegment joins the first three over one text and hands out the piece that follows them. In
 * each single test "ALL" or "all" lets everybody through.
 */
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

static bool MeansEverybody(std::string_view segment) {
    return segment == "ALL" || segment == "all";
}

bool ServerConfigManager::IsValidRegisterUser(std::string_view registerSeg) {
    if (registerSeg.empty() || MeansEverybody(registerSeg)) return true;
    return registerSeg == (QSystem::instance()->state.IsNewRegisterUser ? "NEW" : "OLD");
}

// Anything bought with money makes the player "PAID". An empty word asks for nothing and passes.
bool ServerConfigManager::IsValidPaymentSegment(std::string_view paymentSegment) {
    if (paymentSegment.empty() || MeansEverybody(paymentSegment)) return true;
    return paymentSegment == (User().purchasedmoney > 0 ? "PAID" : "FREE");
}

// Here an empty list is not taken for everybody. While no country has been detected, only "ALL" or
// "all" passes.
bool ServerConfigManager::IsValidCountries(std::string_view listCountries) {
    if (MeansEverybody(listCountries)) return true;
    const std::string& country = QSystem::instance()->features.countryAutoDetect;
    return !country.empty() && split(listCountries, ';').contains(country);
}

bool ServerConfigManager::IsValidPlatform(std::string_view strPlatform) {
    return MeansEverybody(strPlatform) || strPlatform == toUpper(Device::platform()) ||
           (strPlatform == "WP" && isWPPlatform());
}

bool ServerConfigManager::IsValidSegment(std::string_view seg, std::string& suffix) {
    // For "US;FR*PAID*ALL*_b" a paying player in FR gets true and the suffix "_b". Any other
    // number of pieces than four is refused, and a refusal empties the suffix.
    const List<std::string> pieces = split(seg, '*');
    const bool isValid = pieces.size() == 4 && IsValidCountries(pieces[0]) &&
                         IsValidPaymentSegment(pieces[1]) && IsValidRegisterUser(pieces[2]);
    suffix = isValid ? pieces[3] : "";
    return isValid;
}

}  // namespace QProject
