/*
 * Answers questions about countries, versions, store products and picture addresses by string work
 * over fixed tables and the device's application record. The country lookups share one table and
 * fall back to English, while the version functions pack a version into a number that compares
 * well or look for the running one in a list. The picture functions build a request path, read the
 * address out of the reply and cut an id from such an address. No state is kept here between
 * calls.
 */
#include <algorithm>

#include "core/definitions/CountryUseLanguages.h"
#include "core/definitions/PermissionLanguage.h"
#include "core/util/QUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"

namespace QProject {

// --- Countries and languages ------------------------------------------------------------------------------

namespace {

using Lang = CountryUseLanguages;

struct Country {
    std::string_view code;
    const char* language;
    CountryUseLanguages lang;
};

constexpr Country kCountries[] = {
    {"DE", "German", Lang::DE},          {"FR", "French", Lang::FR},
    {"IT", "Italian", Lang::IT},         {"ES", "Spanish", Lang::ES},
    {"RU", "Russian", Lang::RU},         {"KR", "Korean", Lang::KR},
    {"JP", "Japanese", Lang::JP},        {"TH", "Thai", Lang::TH},
    {"VN", "Vietnamese", Lang::VN},      {"CNS", "Chinese (S)", Lang::CNS},
    {"CN", "Chinese (S)", Lang::CNS},    {"CNT", "Chinese (T)", Lang::CNT},
    {"BR", "Portuguese", Lang::BRA_POR}, {"PT", "Portuguese", Lang::BRA_POR},
    {"BRA_POR", "Portuguese", Lang::US}, {"TR", "Turkish", Lang::TUR},
    {"TUR", "Turkish", Lang::US},        {"ID", "Indonesian", Lang::ID},
};

// Codes match exactly, case included, so "de" isn't found and gets the English row like an empty
// or unknown code. The copy returned is small: its texts are literals that outlive it.
Country FindCountry(std::string_view code) {
    for (const Country& country : kCountries) {
        if (country.code == code) return country;
    }
    return {"US", "English", Lang::US};
}

// The size comes from the array's type, so the range check follows the table when it grows. An
// index outside takes the first text: in a table of 15, both -1 and 15 give entry 0.
template <std::size_t Size>
const char* At(const char* const (&texts)[Size], int index) {
    return index >= 0 && index < int(Size) ? texts[index] : texts[0];
}

}  // namespace

const char* QUtil::GetNameCountryByCode(std::string_view ctCode) {
    return FindCountry(ctCode).language;
}
CountryUseLanguages QUtil::GetLangCountryByCode(std::string_view ctCode) {
    return FindCountry(ctCode).lang;
}

const char* QUtil::GetCountryCodeByPhoneLang(PermissionLanguage lang) {
    // The place in the array is the number of the PermissionLanguage value, so the two must keep
    // the same order.
    constexpr const char* kCodes[] = {"US", "DE", "RU", "FR", "IT", "JP", "CNT", "CNS",
                                      "ES", "TH", "KR", "VN", "PT", "TR", "ID"};
    return At(kCodes, int(lang));
}

const char* QUtil::GetUniqueCountryCode(int ctCode) {
    // Places 0 and 1 both give an empty ending, and so does a number outside 0 to 15, since At
    // falls back to place 0.
    constexpr const char* kEndings[] = {"",   "",   "de", "fr", "it", "es", "ru", "kr",
                                        "jp", "th", "vn", "cn", "tw", "br", "tr", "id"};
    return At(kEndings, ctCode);
}

// --- Versions ---------------------------------------------------------------------------------------------

/// Switches of events ask for it in every frame, so it allocates nothing.
std::int64_t QUtil::VersionToLong(std::string_view versionS) {
    // Each part is a digit in base 1000, so versions compare as numbers: "1.2.3" becomes 1 *
    // 1000000 + 2 * 1000 + 3 = 1002003. The order holds while the later parts stay below 1000.
    constexpr int kParts = 3, kLargestPart = 1000;
    std::int64_t number = 0;
    int parts = 0;
    while (!versionS.empty()) {
        const std::string_view part = versionS.substr(0, versionS.find('.'));
        // Empty parts are neither read nor counted, so "1..2.3" gives the same number as "1.2.3".
        if (!part.empty()) {
            number = number * kLargestPart + parse<std::int64_t>(part);
            ++parts;
        }
        // The last part has no dot behind it, so its size + 1 would be more than is left, which
        // remove_prefix doesn't allow.
        versionS.remove_prefix(std::min(part.size() + 1, versionS.size()));
    }
    return parts == kParts ? number : 0;
}

std::int64_t QUtil::CurrentVersion() {
    return VersionToLong(device().application().version);
}

bool QUtil::IsExcludeThisVersion(std::string_view versions) {
    // Whole entries are compared as text, so "1.2.30" in the list doesn't exclude version "1.2.3".
    return split(versions, '|').contains(device().application().version);
}

// --- Store products ---------------------------------------------------------------------------------------

std::string QUtil::makePurchaseSkuSimple(const std::string& sku) {
    // The dot belongs to the prefix; without it, products of an application whose id merely begins
    // the same would match too.
    const std::string package = device().application().id + ".";
    std::string simple;
    for (const std::string& product : String2List(sku)) {
        // Products of other applications are dropped, and each one kept ends in ';', the last as
        // well. With the id "a.b", "a.b.gold" leaves "gold;".
        if (product.starts_with(package)) simple += product.substr(package.size()) + ";";
    }
    return simple;
}

std::string QUtil::TrimAppleStorePurchaseId(const std::string& purchaseId) {
    constexpr std::string_view kStore = ".appleappstore";
    return contains(purchaseId, kStore) ? purchaseId.substr(0, purchaseId.size() - kStore.size())
                                        : purchaseId;
}

std::string QUtil::TrimEventLowPricePurchaseId(const std::string& purchaseId) {
    List<std::string> parts = split(purchaseId, '.');
    // The part must equal the word entirely. It goes together with all that follows:
    // "a.b.evtlowprice.c" becomes "a.b".
    const int place = parts.indexOf("evtlowprice");
    if (place < 0) return purchaseId;
    parts.removeRange(place, parts.size() - place);
    return join(parts, ".");
}

// --- Pictures of the social network -----------------------------------------------------------------------

std::string QUtil::GetPictureURL(const std::string& facebookID, std::optional<int> width,
                                 std::optional<int> height, const std::string& type) {
    // The bare "g" opens the query, so each later parameter can begin with '&' whichever of them
    // are left out.
    std::string address = "/" + facebookID + "/picture?g";
    if (width) address += "&width=" + std::to_string(*width);
    if (height) address += "&height=" + std::to_string(*height);
    if (!type.empty()) address += "&type=" + type;
    return address + "&redirect=false";
}

std::string QUtil::DeserializePictureURLString(const std::string& response) {
    return DeserializePictureURLObject(Json::tryParse(response));
}
std::string QUtil::DeserializePictureURLObject(const Json& pictureObj) {
    return pictureObj["data"]["url"].asText();
}

std::string QUtil::ParseUniqueIdFromAvatarUrlFB(std::string_view url) {
    constexpr std::size_t kEnding = 6;  // behind the number
    // The query goes first, because a slash inside it would be taken for the last one of the path.
    url = url.substr(0, url.find('?'));
    const std::size_t slash = url.rfind('/');
    // The name behind the last slash must have the six characters that are cut off: "/123_n.jpg"
    // gives "123". A name of exactly six gives an empty id, not "unknown".
    if (slash == url.npos || url.size() - slash - 1 < kEnding) return "unknown";
    return std::string(url.substr(slash + 1, url.size() - slash - 1 - kEnding));
}

}  // namespace QProject
