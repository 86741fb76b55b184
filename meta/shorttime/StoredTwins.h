#pragma once

#include "data/Stored.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

/// A stored value that the short-time event has a twin of. Reading and writing go to the player's space.
template <class T>
struct StoredTwins {
    Stored<T> normal, event;

    const Stored<T>& Here() const { return EventShortTimeController::IsInSpecialSpace() ? event : normal; }
    operator T() const { return Here().Get(); }
    const StoredTwins& operator=(const T& value) const {
        Here().Set(value);
        return *this;
    }
};

template <class T>
constexpr StoredTwins<T> Twins(std::string_view key, std::string_view eventKey, T fallback = {}) {
    return {Stored<T>(key, fallback), Stored<T>(eventKey, fallback)};
}

}  // namespace QProject
