/*
 * Answers questions about one waiting popup: where its link leads, how long it still runs, whether
 * the country fits and which banner file it needs. The answers are worked out anew on each call
 * from the signal's fields and the current settings.
 */
#include "meta/offers/segments/SpecialPopupSignal.h"

#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

bool SpecialPopupSignal::IsWWWSpecialLink() const {
    return contains(popupActionLink, "://");
}

std::int64_t SpecialPopupSignal::GetRemainTicksOfCurrentSpecialPopup() const {
    // The length goes in as milliseconds, but the result is in ticks.
    return OlderServerOffers::Timer{beginSpecialPopupTimer, specialPopupRemainTimeInMilliseconds}
        .RemainTicks();
}

bool SpecialPopupSignal::IsValidCountriesForSpecialPopup() const {
    return ServerConfigManager::IsValidCountries(countriesForPopup);
}

std::string SpecialPopupSignal::GetCountryCode4Popup() const {
    const CountryUseLanguages language = QSystem::instance()->langUseByCountry();
    // These two languages share the banner without a country code: with no number either, the name
    // is "PopupImage.qvobj".
    const bool isUsual = language == CountryUseLanguages::None || language == CountryUseLanguages::US;
    const std::string code = isUsual ? "" : QUtil::GetUniqueCountryCode(int(language));
    return format("{0}{1}{2}{3}.qvobj", baseName, popupIndex >= 1 ? toText(popupIndex) : "",
                  code.empty() ? "" : "_", code);
}

}  // namespace QProject
