#pragma once

#include "core/Game.h"

namespace QProject {

/// Amounts as short texts. "In battle" a unit letter comes as soon as there is one (1.5K), elsewhere only
/// above a thousand of the unit (1,234.56K), so that prices stay exact for longer. Beyond T the units are AA,
/// AB, ...
class DoubleExtensions {
public:
    static std::string ConvertNumeric(double val);  ///< 1,234
    static std::string ConvertNumericInBattle(double val);
    static std::string ConvertNumericOutBattle(double val);
    static std::string ConvertNumericOutBattleWithOutDot(double val);
    /// The number and unit of ConvertNumericOutBattle apart.
    static std::pair<int, std::string> GetNumberAndUnit(double val);
    static std::string GetUnit(int index);
};

/// The same for single precision, whose steps round on their own.
class FloatExtensions {
public:
    static std::string ConvertNumeric(float val);
    static std::string ConvertNumericInBattle(float val);
    static std::string ConvertNumericOutBattle(float val);
    static std::string ConvertNumericOutBattleWithOutDot(float val);
    static std::string GetUnit(int index) { return DoubleExtensions::GetUnit(index); }

    static std::string ConvertSecAndMiliSec(float val);  ///< 9.75 gives 09:75
    static float RoundToK(float val);
    static float RoundTo00(float val);
    /// Scaled by how far the player has come, as cash offers are.
    static float ScaleByProgress(float val);
};

class IntExtensions {
public:
    static std::string ConvertNumeric(int val) { return FloatExtensions::ConvertNumeric(float(val)); }
    static std::string ConvertNumericInBattle(int val) {
        return FloatExtensions::ConvertNumericInBattle(float(val));
    }
    static std::string ConvertNumericOutBattle(int val) {
        return FloatExtensions::ConvertNumericOutBattle(float(val));
    }
    static std::string ConvertNumericOutBattleWithOutDot(int val) {
        return FloatExtensions::ConvertNumericOutBattleWithOutDot(float(val));
    }
    static int ScaleByProgress(int val);
};

class LongExtensions {
public:
    static std::string ConvertNumeric(std::int64_t val) {
        return DoubleExtensions::ConvertNumeric(double(val));
    }
    static std::string ConvertNumericInBattle(std::int64_t val) {
        return DoubleExtensions::ConvertNumericInBattle(double(val));
    }
    static std::string ConvertNumericOutBattle(std::int64_t val) {
        return DoubleExtensions::ConvertNumericOutBattle(double(val));
    }
    static std::string ConvertNumericOutBattleWithOutDot(std::int64_t val) {
        return DoubleExtensions::ConvertNumericOutBattleWithOutDot(double(val));
    }
};

}  // namespace QProject
