#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

enum class BattlePassAction : std::int32_t {
    UpdateBtnMoreTierStatus,
    UpdateReward,
    UpdateStatus,
    UpdateVault,
    ShowSeasonPassPack
};

/// To the screens of the battle pass, on the bus of GameDirector.
struct BattlePassActionEvent : IEvent {
    explicit BattlePassActionEvent(std::string query);

    std::string QueryStr;
    BattlePassAction ActionType;
};

enum class SeasonPassAction : std::int32_t {
    OpenSeasonPassPack,
    PopupSeasonPassPack,
    OpenAllModuleChest,
    OpenModuleChest,
    OpenSeasonPassChest
};

/// The same for the season pass.
struct SeasonPassActionEvent : IEvent {
    explicit SeasonPassActionEvent(std::string query);

    std::string QueryStr;
    SeasonPassAction ActionType;
};

}  // namespace QProject
