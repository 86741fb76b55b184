#pragma once

#include <string>

#include "engine/base/Log.h"

namespace Wrenkit::UI {

/// The framework's own texts by key, in the chosen language. Without a language a key is its own text.
class LocalizationSystem {
public:
    static std::string GetText(const std::string& key) {
        UNBUILT("LocalizationSystem.GetText");
        return key;
    }
};

}  // namespace Wrenkit::UI
