#pragma once

#include <any>
#include <functional>
#include <optional>

#include "core/Game.h"
#include "core/PersistentSingleton.h"

namespace QProject {

/// What kind of popup it is. On the world map lower numbers come first. Most kinds are switched off: see
/// `PopupController::IsSupported`.
enum class POPUP_NAME : std::int32_t {
    ASKTOSYNCDATA = 0,
    ASKTOLOGINGAME = 1,
    ASKTOUPLOADDATA = 2,
    ASKTODOWNLOADEVENT = 3,
    UPLOADSUCCESS = 4,
    UPLOADFAIL = 5,
    LOGINFAIL = 6,
    NEWSETTING = 7,
    GAMERATING = 8,
    GAMEFEEDBACK = 9,
    INVITEREWARD = 10,
    RECALLREWARD = 11,
    DAILYREWARD = 12,
    DAILYPACK = 13,
    EVENTBANNER = 14,
    EVENTBANNER1 = 15,
    EVENTBANNER2 = 16,
    BANNEROTHER = 17,
    EVENTLOGINREWARD = 18,
    WATCHVIDEOADS = 19,
    UPGRADEGUN = 20,
    EVENTPACK = 21,
    TARGETOFFERPACK = 22,
    GUNTRIALOFFER = 23,
    PROMOTIONPACK = 24,
    STARTERPACK = 25,
    SPECIALOFFER = 26,
    FREEBOOSTFROMENDLESS = 27,
    FREENORELOADDAILY = 28,
    NEWFEATURE = 29,
    SALEOFFBOOST = 30,
    SALEOFFGUN = 31,
    FEEDBACKSNIPER = 32,
    REMINDFB = 33,
    RESTART_WHEN_COMPLETE_CDN = 34,
    DOWNLOAD_CDN_FAILED = 35,
    REWARDFROMLASTEVENT = 36,
    PROGRESSION_PACK_POPUP = 37,
    DOUBLE_REWARD = 38,
    DIAMOND_DEALER = 39,
    PIGGY_BANK = 40,
    PROMOTION = 41,
    GROWTH_FUND = 42,
    ONETIMEOFFER = 43,
    BATTLEPASSBANNER = 44,
    GENERAL = 45,
    UNKNOWN = 46,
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
    using Values = List<std::any>;
    static constexpr int kNoPack = -1;

    /// One request.
    struct PopupObject {
        std::function<void(const Values& parameters)> CallPopup;
        POPUP_NAME PopupName = POPUP_NAME::UNKNOWN;
        POPUP_TYPE PopupType = POPUP_TYPE::CONTROLLER;
        DISPLAY_TYPE DisplayType = DISPLAY_TYPE::WORLDMAP;
        Values Parameters;
        float Delay = 0;                     ///< real seconds that it waits when its turn has come
        int PackType = kNoPack;              ///< of an offer on the world map
        std::function<void()> Dropped = {};  ///< it will never open

        void Open() const;
    };

    /// The action opens it when its turn has come. Dropped when its kind is switched off, and while a bot or
    /// the test of the missions goes through the screens.
    void Push(std::function<void()> callPopup, POPUP_NAME popupName, POPUP_TYPE popupType,
              DISPLAY_TYPE displayType, float delay = 0);
    void Push(PopupObject request);
    static bool IsSupported(POPUP_NAME name);

    /// The open one has closed; the next may come after so many seconds.
    void Pop(float delayInSecond = kPause);
    void TryReplace() { Pop(); }
    void RemovePopup();  ///< the same at once
    // Both forget the open one and all that wait.
    void RemoveAllPopups();
    void ClearPopup() { RemoveAllPopups(); }

    // The open one counts.
    bool HaveAnyPopup() const { return !PopupList.empty(); }
    bool HaveAnyPopup(POPUP_NAME excluse) const { return CountPopup(excluse) < PopupList.size(); }
    bool HavePopup(POPUP_NAME type) const { return CountPopup(type) > 0; }
    int CountPopup(POPUP_NAME type) const;
    int CountMultiPopup(const List<POPUP_NAME>& types) const;
    static int ComparePopupType(const PopupObject& p1, const PopupObject& p2) {
        return int(p1.PopupName) - int(p2.PopupName);
    }

    std::optional<POPUP_NAME> NextPopup() const;  ///< that waits behind the first one

    bool IsMessageBoxOpen() const { return CurPopup && CurPopup->PopupType == POPUP_TYPE::MESSAGEBOX; }
    /// The open one did not follow another within a second.
    bool IsCurrentFirstPopupInQueue() const { return isFirstInQueue; }

    void frame() override;

private:
    static constexpr float kPause = 0.5f;
    static constexpr float firstPopupInQueueCheckTime = 1;

    static bool IsPlayerFree(DISPLAY_TYPE displayType);
    void OpenFirst();
    void ForgetClosed(float passed);
    Routine RemoveLater(Shared<PopupObject> popup, float delay);

    List<Shared<PopupObject>> PopupList;  ///< the first is the open one, or the next
    Shared<PopupObject> CurPopup;         ///< the open one
    float firstPopupInQueueTime = 0;      ///< real seconds until a popup is a first one again
    float timeOnBareMap = 0;              ///< real seconds, in all, without the open one
    int freeFrames = 0;                   ///< in which the next one could have opened
    bool isFirstInQueue = false;
};

}  // namespace QProject
