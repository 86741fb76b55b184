#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

enum class SettingAction : std::int32_t {
    Cancel = 0,
    Accept = 1,
    Notification = 2,
    SyncData = 3,
    CustomerSupport = 4,
    GiftCode = 5,
    DeleteAccount = 6,
    CopyId = 7,
    GameService = 8
};

/// The settings as the player has set them on their screen.
struct SettingViewData {
    int CurSceneID = 0;
    bool IsSync = false;
    bool GPGSSigned = false;
    std::string UserId;
    float SliderSensitive = 0;
    bool IsAlienBlood = false;
    bool UserDataIsAutoBuyAmmo = false;
    bool UserDataIsRedBlood = false;
    bool UserDataIsEnableSoundEffect = false;
    bool UserDataIsEnableSoundBG = false;
    int UserDataShowDamageType = 0;
    bool UserDataIsUseNotification = false;
    bool UserDataIsControlRightHand = false;
};

/// A button of the settings screen. Travels on the bus of GameDirector.
struct SettingViewActionEvent : IEvent {
    SettingViewActionEvent(std::string query, SettingViewData data);
    std::string QueryStr;
    SettingAction ActionType;
    SettingViewData Data;
};

}  // namespace QProject
