#pragma once

#include <array>
#include <optional>

#include "core/Game.h"
#include "engine/base/Json.h"
#include "engine/math/Color.h"

namespace engine {
class Bundle;
}  // namespace engine

namespace QProject {

/// The layout of a special popup, from the text "staticconfigs" in its bundle.
struct SpecialPopupRules {
    using Place = std::optional<std::array<int, 4>>;  ///< x, y, width, height

    explicit SpecialPopupRules(const Handle<Bundle>& bundle);  ///< without bundle or text all stays as below
    explicit SpecialPopupRules(const Json& rules);
    static Place getXYWH(std::string_view text);  ///< "10;20;300;80"

    Place bannerInfo, titleStringInfo, desStringInfo;
    int titleStringID = -1, desStringID = -1, buttonStringID = -1;
    Color titleStringColor = Color::white(), desStringColor = Color::white();
    std::string linkAction;  ///< as JSON
    int maxTimeDisplayPerDay = -1;
    bool isInited = false;
};

}  // namespace QProject
