#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"

namespace engine {
class Label;
}

namespace QProject {

enum class TradeFeature : std::int32_t;

/// A gift for logging in during an event. The player gets one of its two kinds, once.
class DialogLoginReward : public Component {
public:
    // Set in the template.
    Handle<Label> title, moneyAmount, moneyAmount_Daily;
    Handle<SceneObject> Dialog_Reward, Dialog_SkinPack;
    Handle<SceneObject> Reward_Daily, Reward_OnTime;  ///< with the buttons that take them

    void ShowMe(const Parameters& /*parameters*/) {}
    void ShowEventBossChallenge();
    void ClaimRewards();       ///< cash by the player's level, gold
    void ClaimRewardsDaily();  ///< some cash
    void HideMe();

private:
    static constexpr Stored<bool> kTaken{"hadGetLoginReward"};

    static bool IsTaken();
    void Grant(int cash, int gold, TradeFeature feature);
    void CloseButtons();
};

class DialogLoginRewardController : public OlderDialogController<DialogLoginReward> {
public:
    DialogLoginRewardController() : OlderDialogController("Older/Offers/LoginReward") {
        autoDeactiveOnLoadMap = false;
    }
};

}  // namespace QProject
