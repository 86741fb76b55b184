#pragma once

#include "core/EventManager.h"

namespace QProject {

/// What the screen before a battle shall do.
enum class BattlePreparationUIAction : std::int32_t {
    UpdateBoost = 0,
    RefreshShow = 1,
    Close = 2,
    EnterBattle = 3,
    RaibossCheck = 4,
    AutoUseBoost = 5,
    RemoveDroneNotice = 6,
    UpdateRBTicket = 7,
    ShowBoostBonus = 8,
    UpdateGlove = 9,
    UnUseGunToken = 10,
    OnPlayClick = 11,
    UpdateDroneUI = 12,
    P2PBattle = 13,
    UpdateAvatar = 14,
    CheckPlayerName = 15
};

/// Travels on the bus of GameDirector.
struct BattlePreparationUIActionEvent : IEvent {
    explicit BattlePreparationUIActionEvent(BattlePreparationUIAction action, std::string query = {})
        : ActionType(action), QueryStr(std::move(query)) {}
    BattlePreparationUIAction ActionType;
    std::string QueryStr;  ///< parameters; see Query
};

}  // namespace QProject
