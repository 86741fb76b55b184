/*
 * Reads decimal text into a GMP integer without going through floating point, so that no digit is
 * lost. The described property writes and reads the number through the same text.
 */
#include "ui/framework/tables/SerializableBigInteger.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace Wrenkit {

SerializableBigInteger SerializableBigInteger::Parse(std::string_view text) {
    text = engine::trimmed(text);
    const bool isNegative = text.starts_with('-');
    if (isNegative || text.starts_with('+')) text.remove_prefix(1);

    int zeros = 0;  // that the digits still need; below 0, digits that lie behind the point
    if (const std::size_t mark = text.find_first_of("eE"); mark != text.npos) {
        std::string_view exponent = text.substr(mark + 1);
        if (exponent.starts_with('+')) exponent.remove_prefix(1);
        if (!engine::tryParse(exponent, zeros)) return 0;
        text = text.substr(0, mark);
    }
    std::string digits(text);
    if (const std::size_t point = digits.find('.'); point != digits.npos) {
        digits.erase(point, 1);
        // For "1.25e3" the digits are now "125" and zeros is 3 - 2 = 1, which makes 1250.
        zeros -= int(digits.size() - point);
    }
    if (digits.empty() || digits.find_first_not_of("0123456789") != digits.npos) return 0;
    // "12.00" starts with zeros at -2, loses both noughts and gives 12. "2.50" stops at "25" with
    // zeros at -1, so it is no whole number and gives 0.
    for (; zeros < 0 && digits.ends_with('0'); ++zeros) digits.pop_back();
    constexpr int kMostZeros = 10000;  // a short text with a huge exponent must not fill the memory
    if (digits.empty() || zeros < 0 || zeros > kMostZeros) return 0;

    digits.append(std::size_t(zeros), '0');
    // The base must be named: GMP's default would take digits with a leading 0, such as "010", for
    // octal.
    const mpz_class value(digits, 10);
    return mpz_class(isNegative ? -value : value);
}

DESCRIBE(SerializableBigInteger) {
    property("_serializedValue", &Self::ToString, &Self::SetText);
}

}  // namespace Wrenkit
