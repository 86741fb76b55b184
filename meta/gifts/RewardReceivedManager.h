#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// Shows rewards on their way into the player's hands: money flies to the top bar, guns and skins are
/// presented.
class RewardReceivedManager {
public:
    static void AddCash(int /*value*/, const Vector3& /*from*/) { UNBUILT("RewardReceivedManager.AddCash"); }
    static void AddGold(int /*value*/, const Vector3& /*from*/) { UNBUILT("RewardReceivedManager.AddGold"); }
    static void AddWeapon(std::string_view /*gun*/) { UNBUILT("RewardReceivedManager.AddWeapon"); }
    static void AddWeaponSkin(std::string_view /*skin*/) { UNBUILT("RewardReceivedManager.AddWeaponSkin"); }
    static void ShowReward() { UNBUILT("RewardReceivedManager.ShowReward"); }
    static bool IsShowing() { return false; }  ///< the player is looking at rewards
    static void ShowLastPurchaseReward(const Vector3& /*from*/) {
        UNBUILT("RewardReceivedManager.ShowLastPurchaseReward");
    }
};

}  // namespace QProject
