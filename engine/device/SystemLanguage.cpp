/*
 * Maps locale strings to the engine's languages and back to plain words. The code before the first
 * `_`, `.` or `@` is looked up in a table; Chinese alone also needs the region, which tells its
 * script. A code that isn't known, or an empty locale, comes out as English.
 */
#include "engine/device/SystemLanguage.h"

#include <cctype>

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(SystemLanguage, English, French, German, Indonesian, Italian, Japanese, Korean, Portuguese,
              Russian, Spanish, Thai, Turkish, Vietnamese, Chinese, ChineseSimplified, ChineseTraditional);

// Takes the two characters after the first underscore: `de_AT.UTF-8` gives "AT". Both must be
// capitals, so `de_a` or a locale that ends at the underscore gives an empty string.
std::string regionOfLocale(std::string_view locale) {
    const std::size_t mark = locale.find('_');
    if (mark == locale.npos) return {};
    const std::string_view region = locale.substr(mark + 1, 2);
    const bool isCode = region.size() == 2 && std::isupper(region[0]) && std::isupper(region[1]);
    return isCode ? std::string(region) : std::string();
}

SystemLanguage languageOfLocale(std::string_view locale) {
    static constexpr struct {
        std::string_view code;
        SystemLanguage language;
    } kCodes[] = {
        {"fr", SystemLanguage::French},     {"de", SystemLanguage::German},
        {"id", SystemLanguage::Indonesian}, {"it", SystemLanguage::Italian},
        {"ja", SystemLanguage::Japanese},   {"ko", SystemLanguage::Korean},
        {"pt", SystemLanguage::Portuguese}, {"ru", SystemLanguage::Russian},
        {"es", SystemLanguage::Spanish},    {"th", SystemLanguage::Thai},
        {"tr", SystemLanguage::Turkish},    {"vi", SystemLanguage::Vietnamese},
    };
    // Without a separator the search gives `npos`, and `substr` then keeps the whole locale: "fr"
    // stays "fr".
    const std::string_view code = locale.substr(0, locale.find_first_of("_.@"));
    if (code == "zh") {
        const std::string region = regionOfLocale(locale);
        if (region == "CN" || region == "SG") return SystemLanguage::ChineseSimplified;
        if (region == "TW" || region == "HK" || region == "MO") return SystemLanguage::ChineseTraditional;
        return SystemLanguage::Chinese;
    }
    for (const auto& known : kCodes) {
        if (code == known.code) return known.language;
    }
    return SystemLanguage::English;
}

std::string wordFor(SystemLanguage language) {
    const std::string name = enumName(language);
    return name.starts_with("Chinese") ? "Chinese" : name;
}

}  // namespace engine
