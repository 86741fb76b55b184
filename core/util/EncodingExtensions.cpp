#include "core/util/EncodingExtensions.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Text.h"

namespace QProject {

std::vector<std::uint8_t> EncodingExtensions::HexaStringToByteArray(std::string_view text) {
    std::vector<std::uint8_t> bytes;
    for (std::size_t i = 0; i < text.size(); i += 2) {
        const std::string_view digits = text.substr(i, 2);
        const char* end = digits.data() + digits.size();
        const auto [stop, error] = std::from_chars(digits.data(), end, bytes.emplace_back(), 16);
        if (error != std::errc() || stop != end) engine::throwUnreadable(text, "hexadecimal number");
    }
    return bytes;
}

std::string EncodingExtensions::ToBase36(std::vector<std::uint8_t> bytes, bool bigEndian) {
    constexpr int kBase = 36;
    constexpr std::string_view kDigits = "0123456789abcdefghijklmnopqrstuvwxyz";
    if (bigEndian) std::ranges::reverse(bytes);

    // Divides the whole number by the base until nothing is left; each remainder is a digit.
    std::string text;
    while (std::ranges::any_of(bytes, [](std::uint8_t byte) { return byte != 0; })) {
        int remainder = 0;
        for (std::uint8_t& byte : bytes) {
            const int part = remainder * 256 + byte;
            byte = std::uint8_t(part / kBase);
            remainder = part % kBase;
        }
        text += kDigits[std::size_t(remainder)];
    }
    std::ranges::reverse(text);
    return text;
}

}  // namespace QProject
