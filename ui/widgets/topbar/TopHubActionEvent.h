#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

/// What the bar along the top can be asked for. Parameters are named behind it.
enum class TopHubAction : std::int32_t {
    UpdateLevelProgessBar = 0,  ///< percent
    FreeCashOpenLoading = 1,    ///< isShow
    RankInitIcon = 2,           ///< level
    RankMoveAllOut = 3,
    RankMoveAllIn = 4,
    RankInitPos = 5,
    BeginVisibleOnWorldMap = 6,
    UpdateGoldAndCash = 7,
    FreeCashOpen = 8,
    UpdateNotifySettings = 9,
    SetNewMailCounter = 10,    ///< counter
    ToggleCashEffect = 11,     ///< active
    ToggleTopBarBlocker = 12,  ///< active
    Toggle = 13,               ///< active
    CheckTutorial = 14,
    HintBackAfterGachaFreeTechChest = 15,
    ShowIconMailBox = 16  ///< active
};

/// Travels on the bus of GameDirector. An action that is none throws here, in the sender.
struct TopHubActionEvent : IEvent {
    explicit TopHubActionEvent(std::string query);
    std::string QueryStr;  ///< see Query
    TopHubAction ActionType;
};

}  // namespace QProject
