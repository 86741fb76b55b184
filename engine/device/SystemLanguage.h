#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// The languages that a device can report; any other counts as English.
enum class SystemLanguage : std::uint8_t {
    English,
    French,
    German,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Portuguese,
    Russian,
    Spanish,
    Thai,
    Turkish,
    Vietnamese,
    Chinese,  ///< without saying which script
    ChineseSimplified,
    ChineseTraditional,
};

/// From a locale such as `de_AT.UTF-8`.
SystemLanguage languageOfLocale(std::string_view locale);
std::string regionOfLocale(std::string_view locale);  ///< "AT"; empty when it names none

/// The language as a word: "German". All forms of Chinese are "Chinese".
std::string wordFor(SystemLanguage language);

}  // namespace engine
