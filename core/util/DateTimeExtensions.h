#pragma once

#include <cstdint>

#include "engine/base/Date.h"

namespace TLWExtensions {

class DateTimeExtensions {
public:
    /// Whole seconds from 1970 to what the date's clock shows, in whatever zone; negative before.
    static std::int64_t ToUnixTimeStamp(const engine::Date& date) { return date.toReadingSeconds(); }
};

}  // namespace TLWExtensions

namespace QProject {
using TLWExtensions::DateTimeExtensions;
}
