#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// An older sale of the store: its days and its country. Its label was switched off.
class StoreSaleoffController {
public:
    static constexpr bool IsShowLabelSaleoff() { return false; }
    static bool IsValidCountries();  ///< any for developers
    static bool IsValidEventTime();

    static Date m_dStartEventTime() { return {2016, 10, 14}; }
    static Date m_dEndEventTime() { return {2016, 11, 3}; }
    static constexpr std::string_view effectCountries[] = {"IN"};
};

}  // namespace QProject
