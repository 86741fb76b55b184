/*
 * Bundles the choice of a help page, its title and a callback into one value.
 */
#pragma once

#include <functional>

#include "core/Game.h"

namespace QProject {

/// A page of help.
struct PopupInfoData {
    enum class EPopupInfo : std::int32_t {
        NONE = 0,
        MEDAL_SYSTEM_COMING_SOON = 1,
        MEDAL_SYSTEM_HELP = 2,
        PROMOTE_SYSTEM_HELP = 3
    };
    EPopupInfo popupType = EPopupInfo::NONE;
    std::string title;
    // Empty unless set; calling an empty std::function throws, so test it first.
    std::function<void()> okAction;
};

}  // namespace QProject
