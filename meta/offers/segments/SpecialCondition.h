#pragma once

#include "core/Game.h"

namespace QProject {

/// Holds back one permanent gun pack: it is for those who have played a day without paying.
class SpecialCondition {
public:
    static constexpr int tick_1day = 86400;  ///< seconds
    static constexpr int idGunPackPermanentForUnpaidUser = 12;

    static bool IsShowPackForUnpaidUser(int idPack);
};

}  // namespace QProject
