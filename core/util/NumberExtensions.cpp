/*
 * Writes amounts as short texts with a unit, in double and in single precision. The forms for in
 * and out of battle all go through Shorten and differ in how soon a unit comes, in rounding and in
 * decimals; the public methods mostly just choose the form and the precision. ScaleByProgress
 * stands apart: it reads the player's highest completed battle and the shop's configuration.
 */
#include "core/util/NumberExtensions.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"

namespace QProject {

namespace {

/// The steps of the short forms in one precision. Where the double constants look odd, they are the
/// single-precision ones widened: saved texts and tests know them so.
template <class Number>
struct Units {
    static constexpr Number kDetect = 1e15f;  ///< two-letter units begin here
    struct Step {
        Number size;
        const char* suffix;
    };
    // Must stay from large to small, as Shorten takes the first that fits. ConvertNumericInBattle
    // also relies on K being the last, at index 3.
    static constexpr Step kSteps[] = {{1e12f, "T"}, {1e9f, "B"}, {1e6f, "M"}, {1e3f, "K"}};
};

template <class Number>
std::string Fmt(Number x) {
    return toText(x, x != std::floor(x) ? "N2" : "N0");
}

template <class Number>
Number Cut2(Number x) {
    // Cuts instead of rounding, so 1.999 shows as 1.99 and not as 2.
    return std::floor(x * 100) / 100;
}

/// A number without its unit, and the unit.
template <class Number>
struct Short {
    Number number;
    std::string unit;
};

/// Takes the largest unit that the amount holds `least` times, and brings two-letter amounts below `most`.
template <class Number>
Short<Number> Shorten(Number val, Number least, Number most) {
    using Steps = Units<Number>;
    // With `least` 1000, 1,234,560 is too small for M and becomes 1,234.56 K; with 1 it becomes
    // 1.23456 M.
    if (val >= Steps::kDetect * least) {
        Number rest = val / Steps::kDetect;
        int index = 0;
        // Out of battle 5e21 leaves about 5,000,000, which is above `most`, so one more step gives
        // 5,000 AB. Infinity would never get smaller here, which is why callers sort it out first.
        for (; rest > most; ++index) rest /= 1000;
        return {rest, DoubleExtensions::GetUnit(index)};
    }
    for (const auto& step : Steps::kSteps) {
        if (val >= step.size * least) return {val / step.size, step.suffix};
    }
    // Negative amounts end here, too, whatever their size, and get no unit.
    return {val, ""};
}

const std::string kInfinity = "Infinity";

template <class Number>
std::string OutBattle(Number val) {
    if (std::isinf(val)) return kInfinity;
    const auto [number, unit] = Shorten<Number>(roundEven(val), 1000, 1'000'000);
    return unit.empty() ? Fmt(number) : Fmt(Cut2(number)) + unit;
}

template <class Number>
std::string OutBattleWithOutDot(Number val) {
    if (std::isinf(val)) return kInfinity;
    const auto [number, unit] = Shorten<Number>(roundEven(val), 1000, 1'000'000);
    return toText(number, "N0") + unit;
}

template <class Number>
std::string InBattle(Number val) {
    if (std::isinf(val)) return kInfinity;
    const auto [number, unit] = Shorten<Number>(val, 1, 1000);
    // Only two-letter amounts are cut; for the others the format settles the second decimal.
    const bool hasTwoLetters = unit.size() == 2;
    return Fmt(hasTwoLetters ? Cut2(number) : number) + unit;
}

}  // namespace

std::string DoubleExtensions::GetUnit(int index) {
    // 0 gives AA, 25 AZ and 26 BA; the letters last up to 675. The braces matter: in round
    // brackets the two characters would be read as a count and a letter.
    return {char('A' + index / 26), char('A' + index % 26)};
}

std::string DoubleExtensions::ConvertNumeric(double val) {
    return toText(val, "N0");
}

std::string DoubleExtensions::ConvertNumericInBattle(double val) {
    // Below the first unit there are no decimals.
    const bool isPlain = std::isfinite(val) && val < Units<double>::kSteps[3].size;
    return isPlain ? toText(val, "N0") : InBattle(val);
}

std::string DoubleExtensions::ConvertNumericOutBattle(double val) {
    return OutBattle(val);
}

std::string DoubleExtensions::ConvertNumericOutBattleWithOutDot(double val) {
    return OutBattleWithOutDot(val);
}

std::pair<int, std::string> DoubleExtensions::GetNumberAndUnit(double val) {
    if (std::isinf(val)) return {0, kInfinity};
    const auto [number, unit] = Shorten<double>(roundEven(val), 1000, 1'000'000);
    // A positive amount is at most about a million of its unit here, so it fits an int.
    return {toInt(number), unit};
}

std::string FloatExtensions::ConvertNumeric(float val) {
    return toText(val, "N0");
}
std::string FloatExtensions::ConvertNumericInBattle(float val) {
    // Rounding first leaves amounts below a thousand without decimals, as the double version does
    // by its own check.
    return InBattle(float(roundEven(val)));
}
std::string FloatExtensions::ConvertNumericOutBattle(float val) {
    return OutBattle(val);
}
std::string FloatExtensions::ConvertNumericOutBattleWithOutDot(float val) {
    return OutBattleWithOutDot(val);
}

std::string FloatExtensions::ConvertSecAndMiliSec(float val) {
    const int seconds = toInt(val);
    return format("{0:00}:{1:00}", seconds, toInt((val - float(seconds)) * 100));
}

float FloatExtensions::RoundToK(float val) {
    // 2,600 gives 3,000, but 400 gives 0, and ScaleByProgress inherits that for small amounts.
    return float(roundEven(val * 0.001f)) * 1000;
}
float FloatExtensions::RoundTo00(float val) {
    return float(roundEven(val * 0.01f)) * 100;
}

float FloatExtensions::ScaleByProgress(float val) {
    const int lastBattle = QSystem::instance()->userData.battleCompleted.Max();
    const auto steps = ConfigManager::instance().ConfigShopBankCashProgression();
    return RoundToK(val * steps->GetConfigById(lastBattle, false)->Multiplier);
}

int IntExtensions::ScaleByProgress(int val) {
    return toInt(FloatExtensions::ScaleByProgress(float(val)));
}

}  // namespace QProject
