/*
 * Turns bytes into text and back: hexadecimal digits into bytes, bytes into numbers of base 36 or
 * 62, and Base64 both ways. The two number forms share one long division and differ in their
 * digits and in the choice of byte order. Base64 passes its bits through a small buffer in either
 * direction. Text that can't be read ends in engine::throwUnreadable.
 */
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
        // from_chars stops at the first sign that is no digit, so "1g" reports no error but leaves
        // `stop` before the end; both checks are needed.
        const auto [stop, error] = std::from_chars(digits.data(), end, bytes.emplace_back(), 16);
        if (error != std::errc() || stop != end) engine::throwUnreadable(text, "hexadecimal number");
    }
    return bytes;
}

namespace {

/// Divides the whole number by the base until nothing is left; each remainder is a digit.
std::string InDigits(std::vector<std::uint8_t> bytes, std::string_view digits) {
    const int base = int(digits.size());
    std::string text;
    // The bytes {1, 0} are 256: in base 36 the first round leaves {0, 7} and the remainder 4, the
    // second the remainder 7. The digits come lowest first, so "47" is reversed to "74". Each
    // quotient fits a byte because the remainder carried on is below the base.
    while (std::ranges::any_of(bytes, [](std::uint8_t byte) { return byte != 0; })) {
        int remainder = 0;
        for (std::uint8_t& byte : bytes) {
            const int part = remainder * 256 + byte;
            byte = std::uint8_t(part / base);
            remainder = part % base;
        }
        text += digits[std::size_t(remainder)];
    }
    std::ranges::reverse(text);
    return text;
}

constexpr std::string_view kBase64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}  // namespace

std::string EncodingExtensions::ToBase36(std::vector<std::uint8_t> bytes, bool bigEndian) {
    if (bigEndian) std::ranges::reverse(bytes);
    return InDigits(std::move(bytes), "0123456789abcdefghijklmnopqrstuvwxyz");
}

std::string EncodingExtensions::ToBase62(std::vector<std::uint8_t> bytes) {
    return InDigits(std::move(bytes), "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz");
}

std::string EncodingExtensions::ToBase64(std::string_view bytes) {
    std::string text;
    std::uint32_t bits = 0;
    int count = 0;  // of bits that wait
    for (const char byte : bytes) {
        // Without the cast a negative char would spread its sign over the bits that wait. Bits
        // already written stay until they shift out at the top; the mask hides them.
        bits = bits << 8 | std::uint8_t(byte);
        for (count += 8; count >= 6; count -= 6) text += kBase64[bits >> (count - 6) & 63];
    }
    // One or two bytes at the end leave 2 or 4 bits, which get zeros on the right to fill a sign:
    // "A" becomes "QQ==".
    if (count > 0) text += kBase64[bits << (6 - count) & 63];
    while (text.size() % 4 != 0) text += '=';
    return text;
}

std::string EncodingExtensions::FromBase64(std::string_view text) {
    const std::string_view signs = text.substr(0, text.find('='));
    // The length must be a multiple of four, with at most two '=' and nothing else behind the
    // first of them. Empty text passes and gives no bytes.
    const bool isFilled = text.size() % 4 == 0 && text.size() - signs.size() <= 2 &&
                          text.find_first_not_of('=', signs.size()) == text.npos;
    if (!isFilled) engine::throwUnreadable(text, "Base64 text");
    std::string bytes;
    std::uint32_t bits = 0;
    int count = 0;
    for (const char sign : signs) {
        const std::size_t value = kBase64.find(sign);
        if (value == kBase64.npos) engine::throwUnreadable(text, "Base64 text");
        bits = bits << 6 | std::uint32_t(value);
        count += 6;
        // A sign brings six bits, so the first one never completes a byte. Bits still waiting
        // after the last sign are filling and are dropped.
        if (count < 8) continue;
        count -= 8;
        bytes += char(bits >> count & 255);
    }
    return bytes;
}

}  // namespace QProject
