#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"

namespace QProject {

/// Opens popups that nobody asked for one after the other, at moments when the player is free.
class PopupController : public Component {
public:
    static Handle<PopupController> Instance() { return world().first<PopupController>(); }

    /// What kind it is. On the world map lower numbers come first.
    enum class POPUP_NAME : std::int32_t { UPLOADSUCCESS = 4, UPLOADFAIL = 5, LOGINFAIL = 6 };
    enum class POPUP_TYPE : std::int32_t { CONTROLLER = 0, MESSAGEBOX = 1 };
    enum class DISPLAY_TYPE : std::int32_t { WORLDMAP = 0, ANYWHERE = 1 };

    /// The action opens it when its turn has come.
    void Push(const std::function<void()>& /*callPopup*/, POPUP_NAME /*popupName*/, POPUP_TYPE /*popupType*/,
              DISPLAY_TYPE /*displayType*/) {
        UNBUILT("PopupController.Push");
    }
    void ClearPopup() { UNBUILT("PopupController.ClearPopup"); }
    /// The open one has closed; the next may come.
    void Pop(float /*delay*/) { UNBUILT("PopupController.Pop"); }
    bool IsMessageBoxOpen() const {
        UNBUILT("PopupController.IsMessageBoxOpen");
        return false;
    }
};

}  // namespace QProject
