#pragma once

#include <optional>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/base/Date.h"

namespace QProject {

/// A moment in the store, as its JSON text; the empty text is none.
struct StoredTime {
    static std::optional<Date> Read(const Stored<std::string>& stored);
    static void Write(const Stored<std::string>& stored, const std::optional<Date>& time);
};

}  // namespace QProject
