/*
 * Turns an amount and a currency code into the text a player sees. FormatCurrency looks up the
 * style of the currency, asks GetMinorUnit for the number of decimals, and then swaps the
 * separators and places the symbol. The tables are constant, so the functions share no changing
 * state.
 */
#include <algorithm>
#include <array>

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

namespace {

/// How a country that uses a currency writes it.
struct CurrencyStyle {
    std::string_view code, symbol;
    std::string_view layout;  ///< {0} is the symbol, {1} the amount
    char thousands = ',', point = '.';
};

// Rows that name no separators keep the defaults, a comma for thousands and a point for decimals.
// Codes are in capitals, and the search needs an exact match.
constexpr auto kCurrencyStyles = std::to_array<CurrencyStyle>({
    {"USD", "$", "{0}{1}"},
    {"AUD", "$", "{0}{1}"},
    {"CAD", "$", "{0}{1}"},
    {"MXN", "$", "{0}{1}"},
    {"GBP", "£", "{0}{1}"},
    {"JPY", "¥", "{0}{1}"},
    {"CNY", "¥", "{0}{1}"},
    {"KRW", "₩", "{0}{1}"},
    {"TWD", "NT$", "{0}{1}"},
    {"THB", "฿", "{0}{1}"},
    {"INR", "₹", "{0}{1}"},
    {"CHF", "CHF", "{0} {1}", '\'', '.'},
    {"EUR", "€", "{1} {0}", '.', ','},
    {"VND", "₫", "{1} {0}", '.', ','},
    {"BRL", "R$", "{0} {1}", '.', ','},
    {"TRY", "₺", "{0}{1}", '.', ','},
    {"IDR", "Rp", "{0}{1}", '.', ','},
    {"RUB", "₽", "{1} {0}", ' ', ','},
    {"PLN", "zł", "{1} {0}", ' ', ','},
    {"SEK", "kr", "{1} {0}", ' ', ','},
});

/// Currencies whose smallest unit is not a hundredth.
constexpr auto localCurrencyMinorUnit = std::to_array<std::pair<int, std::string_view>>({
    {0, "XDR XUA XSU XBA XBB XBC XBD XTS XXX XAU XPD XPT XAG"},  // these have none
    {0, "XOF BIF XAF CLP KMF DJF XPF GNF ISK JPY KRW PYG RWF UGX UYI VUV VND"},
    {3, "IQD BHD JOD KWD LYD OMR TND"},
    {4, "CLF"},
});

}  // namespace

// 1234.5 in "eur" becomes "1,234.50", then "1.234,50", and ends as "1.234,50 €". A currency
// without a style gets two decimals and no symbol.
std::string PaymentController::FormatCurrency(double amount, std::string_view currencyCode) {
    const std::string code = toUpper(currencyCode);
    const auto style = std::ranges::find(kCurrencyStyles, code, &CurrencyStyle::code);
    if (style == kCurrencyStyles.end()) return toText(amount, "0.00");
    std::string number = toText(amount, format("N{0}", GetMinorUnit(code)));
    // Both separators are swapped in one pass. Two replacements in a row would turn the new points
    // into commas as well.
    for (char& letter : number)
        letter = letter == ',' ? style->thousands : letter == '.' ? style->point : letter;
    return format(style->layout, style->symbol, number);
}

// The code is compared as given, without changing its case; one that is not found yields "$".
std::string PaymentController::ConvertCurrencySymbol(std::string_view currencyCode) {
    const auto style = std::ranges::find(kCurrencyStyles, currencyCode, &CurrencyStyle::code);
    return std::string(style == kCurrencyStyles.end() ? "$" : style->symbol);
}

// Compares whole codes: "KWD" gives 3, "JPY" gives 0, and a code in none of the rows, such as
// "USD", gives 2.
int PaymentController::GetMinorUnit(std::string_view currencyCode) {
    for (const auto& [places, codes] : localCurrencyMinorUnit) {
        if (split(codes, ' ').contains(std::string(currencyCode))) return places;
    }
    return 2;
}

}  // namespace QProject
