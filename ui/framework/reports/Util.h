#pragma once

#include <cstdint>

#include "engine/base/List.h"
#include "engine/base/Shared.h"

namespace Wrenkit {

struct GenericConstants {
    static constexpr const char* NotAvailable = "N/A";
};

/// Leftovers of the framework that any code may need.
class Util {
public:
    // Independent copies: of a value, of a shared record, of all records in a list.
    template <class T>
    static T Clone(const T& source) {
        return source;
    }
    template <class T>
    static engine::Shared<T> Clone(const engine::Shared<T>& source) {
        return source ? engine::Shared<T>::make(*source) : nullptr;
    }
    template <class T>
    static engine::List<T> Clone(const engine::List<T>& source) {
        engine::List<T> copy;
        for (const T& element : source) copy.add(Clone(element));
        return copy;
    }

    static bool IsInternetAvailable();
    static bool IsOnWifi();
    static bool IsOnMobileNetwork();
    static std::int64_t GetCurrentDate();  ///< the last midnight of local time, in ticks
};

}  // namespace Wrenkit
