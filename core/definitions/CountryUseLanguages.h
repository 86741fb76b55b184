#pragma once

#include <cstdint>

namespace QProject {

/// Languages by the country that speaks them; an older numbering than Language, which stored data still uses.
enum class CountryUseLanguages : std::int32_t {
    None = 0,
    US = 1,
    DE = 2,
    FR = 3,
    IT = 4,
    ES = 5,
    RU = 6,
    KR = 7,
    JP = 8,
    TH = 9,
    VN = 10,
    CNS = 11,
    CNT = 12,
    BRA_POR = 13,
    TUR = 14,
    ID = 15
};

}  // namespace QProject
