#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Log.h"

namespace QProject {

/// Popups that come by themselves wait here for a moment when the player is free.
class PopupController {
public:
    /// What kind it is. On the world map lower numbers come first.
    enum class POPUP_NAME : std::int32_t { UPLOADSUCCESS = 4, UPLOADFAIL = 5, LOGINFAIL = 6 };
    enum class POPUP_TYPE : std::int32_t { CONTROLLER = 0, MESSAGEBOX = 1 };
    enum class DISPLAY_TYPE : std::int32_t { WORLDMAP = 0, ANYWHERE = 1 };

    static void ClearPopup() { UNBUILT("PopupController.ClearPopup"); }
    static void Push(const std::function<void()>& /*callPopup*/, POPUP_NAME /*popupName*/,
                     POPUP_TYPE /*popupType*/, DISPLAY_TYPE /*displayType*/) {
        UNBUILT("PopupController.Push");
    }
};

}  // namespace QProject
