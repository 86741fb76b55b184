#pragma once

#include <string>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class ConfigRaidbossReward;
class QImage;
class RewardRateInfoCtrl;
struct RaidbossBossRecord;

/// What both older screens share on which a boss for the raid is chosen: the boss itself, the rules of the
/// mode, and what the places of the ranking give.
class RaidbossStage : public Component {
public:
    static constexpr Stored<bool> IsFirstTime{"Raidboss_FirstTimeShow", true};  ///< the rules are to come

    // Set in the template.
    Handle<QImage> bossImg, bossNameImg;
    Handle<Label> noticeTxt, fightTxt, infoLb;
    Handle<SceneObject> btnPanel;  ///< to equip, and to fight
    Handle<SceneObject> rewardInfoPanel, modeInfoPanel;
    List<Handle<RewardRateInfoCtrl>> rewardRateInfoList;  ///< three for each place

    void Open();  ///< the first time with the rules
    /// Dim and without buttons when it can't be fought, which the notice explains.
    void ShowBoss(const RaidbossBossRecord& boss, const std::string& notice);
    void UpdateRaidbossTicket();
    void UpdateRewardRatePanel(const Shared<ConfigRaidbossReward>& rewards);  ///< for the selected boss

    void ShowModeInfoPanel();
    void HideModeInfoPanel();
    void HideRewardInfoPanel();

private:
    static constexpr int kPlaces = 3, kRewardsOfPlace = 3;
    void SetInfoLb();
};

}  // namespace QProject
