#pragma once

#include <functional>

#include "core/PersistentSingleton.h"
#include "engine/base/List.h"

namespace QProject {

/// What kind of popup it is. On the world map lower numbers come first.
enum class POPUP_NAME : std::int32_t {
    UPLOADSUCCESS = 4,
    UPLOADFAIL = 5,
    LOGINFAIL = 6,  ///< never opened
    GAMERATING = 8,
    DAILYREWARD = 12,
    DOUBLE_REWARD = 38,
    PROMOTION = 41,
    GROWTH_FUND = 42,
    ONETIMEOFFER = 43,
    BATTLEPASSBANNER = 44,
    GENERAL = 45
};

/// Opens popups that nobody asked for one after the other, at moments when the player is free: never during
/// a tutorial, under a message or another popup. It lives for the whole run, so that what a battle brings can
/// wait for the world map.
class PopupController : public PersistentSingleton<PopupController> {
public:
    using POPUP_NAME = QProject::POPUP_NAME;
    enum class POPUP_TYPE : std::int32_t {
        CONTROLLER = 0,  ///< has to call `Pop` when it closes
        MESSAGEBOX = 1   ///< shown in the QMessageBox, which does that
    };
    enum class DISPLAY_TYPE : std::int32_t {
        WORLDMAP = 0,  ///< with no other screen over it
        ANYWHERE = 1   ///< in battle, too; goes before all that wait
    };

    /// The action opens it when its turn has come.
    void Push(std::function<void()> callPopup, POPUP_NAME popupName, POPUP_TYPE popupType,
              DISPLAY_TYPE displayType);
    /// The open one has closed; the next may come after so many seconds.
    void Pop(float delay);
    /// Forgets the open one and all that wait.
    void ClearPopup();
    bool IsMessageBoxOpen() const { return isOpen && openType == POPUP_TYPE::MESSAGEBOX; }

    void frame() override;

private:
    struct PopupObject {
        std::function<void()> CallPopup;
        POPUP_NAME PopupName;
        POPUP_TYPE PopupType;
        DISPLAY_TYPE DisplayType;
    };

    static bool IsPlayerFree(DISPLAY_TYPE displayType);
    void OpenFirst();
    Routine RemovePopup(int popup, float delay);

    List<PopupObject> PopupList;  ///< they wait; the first is the next
    bool isOpen = false;
    POPUP_TYPE openType = POPUP_TYPE::CONTROLLER;
    int countOpened = 0;  ///< the number of the open one
};

}  // namespace QProject
