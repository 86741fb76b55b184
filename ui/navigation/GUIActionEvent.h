#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

/// What the screens can be asked for. The ones that nobody here acts on still make the open screens draw
/// anew; some screens listen for them.
enum class UIAction : std::int32_t {
    ShowView = 0,
    QuickPlay = 1,
    Loading = 2,
    LoadingDone = 3,
    ShowHUD = 4,
    ShowPopup = 5,
    ShowLoadingTip = 6,
    HideLoading = 7,
    NewMail = 8,
    UpdateWMData = 9,
    UpdateUserData = 10,
    Back = 11,
    ChangeEquipment = 12,
    SuggestBuyIAP = 13,
    OpenWeaponSkinView = 14,
    OpenOrRefreshWeaponSkinView = 15,
    OpenGloveView = 16,
    OpenConfirmDailyPopup = 17,
    CloseLast = 18,
    OpenPiggyBank = 19,
    OpenProgressionPackPopup = 20,
    LevelUp = 21,
    RefreshView = 22,
    CloseAllHistory = 23
};

/// Something that the screens shall do or show, as the text that Query makes. Travels on the bus of
/// GameDirector. An action that is none throws here, in the sender.
struct GUIActionEvent : IEvent {
    explicit GUIActionEvent(std::string query);
    std::string QueryStr;
    UIAction UIActionType;
};

/// The player's money has changed. Travels on the bus of GameDirector.
struct OnUserDataChangeEvent : IEvent {};

}  // namespace QProject
