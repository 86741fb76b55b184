/*
 * Decides whether a sale is meant for this player, from one line of text split at semicolons. The
 * constructor fills the fields and sets isParseValid last, so a line that is too short is refused
 * by IsSegmentValid. That method runs its checks in order and stops at the first that fails. The
 * last check also writes dayToReturnGame into the shared feature state, which therefore stays as
 * it was when an earlier check fails.
 */
#include "meta/offers/segments/MonkeyEventSegment.h"

#include <utility>

#include "core/Game.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Text.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

MonkeyEventSegment::MonkeyEventSegment(std::string_view line) {
    constexpr std::string_view kAllBut = "ALL,";
    const List<std::string> fields = split(line, ';');
    // BUNDLE_SUFFIX is the last index, 9, so ten fields are needed; further ones are ignored.
    if (fields.size() <= BUNDLE_SUFFIX) return;
    timeStart = ReadDay(fields[TIME_START]);
    timeEnd = ReadDay(fields[TIME_END]);
    formId = parse<int>(fields[FORM_ID]);
    sellingType = parse<int>(fields[SELLING_TYPE]);
    platform = fields[PLATFORM];
    countriesValid = fields[COUNTRIES];
    // The exchange leaves "ALL" behind and returns the old text: "ALL,VN" becomes countriesValid
    // "ALL" and countriesIgnored "VN,".
    if (countriesValid.starts_with(kAllBut))
        countriesIgnored = std::exchange(countriesValid, "ALL").substr(kAllBut.size()) + ",";
    paymentSegment = fields[PAYMENT_SEGMENT];
    isForNewRegisterUser = fields[REGISTER_USER] == "YES" || fields[REGISTER_USER] == "yes";
    const std::string& away = fields[RETURN_AFTER_XX_DAY];
    // A line for new players is never one for returning players, whatever its days field says.
    isForReturnUser = !isForNewRegisterUser && away != "NONE" && away != "none";
    if (isForReturnUser) returnAfterDay = parseOr(away, 0);
    const std::string& suffix = fields[BUNDLE_SUFFIX];
    if (!suffix.ends_with("default") && !suffix.ends_with("none")) suffix_bundle = suffix;
    isParseValid = true;
}

Date MonkeyEventSegment::ReadDay(std::string_view text) {
    const List<std::string> parts = split(text, '/');
    if (parts.size() <= YEAR) throwUnreadable(text, "date");
    return {parse<int>(parts[YEAR]), parse<int>(parts[MONTH]), parse<int>(parts[DAY])};
}

bool MonkeyEventSegment::IsSegmentValid() const {
    return isParseValid && IsValidTime() && IsValidPlatform() && IsValidCountries() &&
           IsValidPaymentSegment() && IsValidTimelifeUser();
}

bool MonkeyEventSegment::IsValidTime() const {
    const Date told = ServerConfigManager::currentServerTime();
    // The end is exclusive: with an end of 30/6/2024 the sale is over as soon as that day begins.
    return timeStart <= told && told < timeEnd;
}

bool MonkeyEventSegment::IsValidPlatform() const {
    return ServerConfigManager::IsValidPlatform(platform);
}

bool MonkeyEventSegment::IsValidCountries() const {
    const std::string& country = QSystem::instance()->features.countryAutoDetect;
    if (countriesValid == "ALL" || countriesValid == "all")
        return countriesIgnored.empty() || !contains(countriesIgnored, country);
    return contains(countriesValid, country);
}

bool MonkeyEventSegment::IsValidPaymentSegment() const {
    // Any purchase above 0 makes the player "PAID"; an empty field lets everybody through.
    return paymentSegment.empty() || paymentSegment == "ALL" || paymentSegment == "all" ||
           paymentSegment == (User().purchasedmoney > 0 ? "PAID" : "FREE");
}

bool MonkeyEventSegment::IsValidTimelifeUser() const {
    QSystem& system = *QSystem::instance();
    if (isForNewRegisterUser) return system.state.IsNewRegisterUser;
    const std::int64_t last = system.features.lastplayinglocaltime;
    // No stored time counts as 0 days away. A field of "NONE" leaves returnAfterDay at 0, so those
    // players pass too.
    system.features.dayToReturnGame =
        last < 1 ? 0 : Span(ServerConfigManager::Now().ticks() - last).totalDays();
    return system.features.dayToReturnGame >= returnAfterDay;
}

}  // namespace QProject
