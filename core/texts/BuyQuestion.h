/*
 * Builds the question that confirms a purchase, from a localized text with places for the goods
 * and the price.
 */
#pragma once

#include <string>

#include "core/definitions/PriceType.h"
#include "core/util/QUtil.h"

namespace QProject {

/// "Buy Toxic rounds x3 for 15 gold?"
inline std::string BuyQuestion(const std::string& goods, double price, PriceType currency) {
    constexpr int kTextForGold = 104503, kTextForCash = 104504;
    return QUtil::ParseString(currency == PriceType::PriceTypePay ? kTextForGold : kTextForCash, goods,
                              QUtil::FormatNumberWithComma(price));
}

inline std::string BuyQuestion(const std::string& goods, int amount, double price, PriceType currency) {
    // The amount only extends the name, as in "Toxic rounds x3"; the price isn't multiplied, so
    // pass the total.
    return BuyQuestion(goods + " x" + std::to_string(amount), price, currency);
}

}  // namespace QProject
