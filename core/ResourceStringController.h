#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// The languages of the text tables.
enum class Language : std::int32_t {
    None = 0,
    English = 1,
    German = 2,
    Russian = 3,
    French = 4,
    Italian = 5,
    Japanese = 6,
    TraditionalChinese = 7,
    SimplifiedChinese = 8,
    Spanish = 9,
    Thai = 10,
    Korean = 11,
    Vietnamese = 12,
    BrazilianPortuguese = 13,
    Turkish = 14,
    Indonesian = 15
};

/// The text table of the chosen language.
class ResourceStringController : public Component {
public:
    bool Loaded = false;

    /// The text of a number, or the fallback.
    static std::string GetLocalizedString(int /*id*/, const std::string& fallback) {
        UNBUILT("ResourceStringController.GetLocalizedString");
        return fallback;
    }
};

}  // namespace QProject
