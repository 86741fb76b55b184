#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// Numbers and time spans as texts.
class StringUtil {
public:
    /// 1,999; shortened, above 999: 1k.
    static std::string FormatNumber(std::int64_t value, bool shorten = false);
    static std::string FormatNumber(int value, bool shorten = false) {
        return FormatNumber(std::int64_t(value), shorten);
    }
    static std::string FormatNumber(float value, bool shorten);
    /// With decimals only where there are any at that precision.
    static std::string FormatNumber(float value, int precision);
    /// 02:05:09, or 01:02:05:09 with days. Without them whole days are dropped.
    static std::string FormatTimeSpan(Span span, bool includeDays = false, bool ceilingSeconds = false);
};

}  // namespace QProject
