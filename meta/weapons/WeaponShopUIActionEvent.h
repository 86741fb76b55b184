#pragma once

#include "core/EventManager.h"

namespace QProject {

/// What the weapon shop shall do.
enum class WeaponShopUIAction : std::int32_t {
    WeaponClick = 0,
    WeaponUpgrade = 1,
    SkinClick = 2,
    RefreshWeaponInfo = 3,
    RefreshWeaponItem = 4,
    UpgradeEquipment = 5,
    RefreshFragment = 6,
    UpgradeRank = 7,
    CheckDisableTutorialHand = 8
};

/// Travels on the bus of GameDirector.
struct WeaponShopUIActionEvent : IEvent {
    explicit WeaponShopUIActionEvent(WeaponShopUIAction action, std::string query = {})
        : ActionType(action), QueryStr(std::move(query)) {}
    explicit WeaponShopUIActionEvent(const std::string& query);  ///< "WeaponClick?index=3"
    WeaponShopUIAction ActionType;
    std::string QueryStr;  ///< parameters; see Query
};

}  // namespace QProject
