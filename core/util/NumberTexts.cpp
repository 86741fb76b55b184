/*
 * Turns numbers into the texts the game shows, and texts back into numbers. The general forms pass
 * on to the number extensions, where the overload decides the precision: int and float go through
 * single precision, 64-bit numbers through double. Raid boss points, scores and damage have rules
 * of their own here.
 */
#include <cmath>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigResourceConvertToGold.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace QProject {

std::string QUtil::GetStringFormatNum(int number) {
    return IntExtensions::ConvertNumericOutBattle(number);
}
std::string QUtil::GetStringFormatNum(std::int64_t number) {
    return LongExtensions::ConvertNumericOutBattle(number);
}
std::string QUtil::GetStringFormatNum(float number) {
    return FloatExtensions::ConvertNumericOutBattle(number);
}
std::string QUtil::FormatNumberWithComma(double number) {
    return DoubleExtensions::ConvertNumeric(number);
}
std::string QUtil::FormatNumberWithUnit(double number) {
    return DoubleExtensions::ConvertNumeric(number);
}

std::string QUtil::GetRaidbossPointFormat(double value) {
    if (value >= 1e9) return toText(value / 1e9, "#.##") + "B";
    if (value >= 1e6) return toText(value / 1e6, "#.##") + "M";
    if (value >= 1e3) return toText(value / 1e3, "#.##") + "K";
    return toText(roundEven(value));
}

int QUtil::RoundNumber(int x) {
    // Whole-number division drops the rest: 1,999 gives 1,000 and 199 gives 100, while 99 and
    // negative numbers stay as they are.
    if (x >= 1000) return x / 1000 * 1000;
    return x >= 100 ? x / 100 * 100 : x;
}

namespace {

/// Of thousands, millions ...; empty for numbers below a thousand.
std::string CurrencySymbol(int step) {
    // FormatScoreWithUnit passes one less than its divisions by 1000, so 0 stands for thousands
    // and -1 for none. Without a table or a row the score simply has no symbol.
    if (step < 0) return {};
    const auto table = ConfigManager::instance().configCurrency();
    const auto row = table ? table->GetRecordById(step) : nullptr;
    return row ? row->Symboy : std::string();
}

}  // namespace

std::string QUtil::FormatScoreWithUnit(float num) {
    // Infinity must leave here, as the loop below would never bring it under 1000.
    if (num == 0 || !std::isfinite(num)) return toText(num);
    float value = std::abs(num);
    int steps = 0;
    for (; value >= 1000; ++steps) value /= 1000;
    float whole = std::floor(value);
    int tenth = toInt(roundEven((value - whole) * 10));
    // Carries a tenth that was rounded up to a whole: 1,960 becomes 1.96, its tenths round from
    // 9.6 to 10, and the text reads 2,0 instead of 1,10.
    if (tenth == 10) {
        tenth = 0;
        ++whole;
    }
    return toText(whole) + "," + toText(tenth) + CurrencySymbol(steps - 1);
}

std::string QUtil::GetStringDamage(double damage) {
    return damage < 10'000 ? toText(damage) : toText(damage / 1000, "0,0") + "k";
}

std::string QUtil::ConvertFloatToString(float number) {
    return toText(number, "0.00");
}
float QUtil::FloatParse(std::string_view src) {
    return parse<float>(src);
}

bool QUtil::IsNumber(std::string_view str) {
    // Only whether parsing succeeds matters; the value is dropped.
    int number;
    return tryParse(str, number);
}

}  // namespace QProject
