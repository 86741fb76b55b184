#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

struct RaidbossPlayerInfo;
struct RaidbossRewardRecord;

/// The points of one of the team.
class PlayerBattleStatElement : public Component {
public:
    Handle<Label> nameTxt, dmgToBossTxt, dmgToRovivuTxt, rovivuKillTxt,
        totalPointTxt;  ///< set in the template

    void Show(const RaidbossPlayerInfo& player);
    void SetActive(bool active);
};

/// Those of all, by rank.
class ControlPlayerBattleStat : public Component {
public:
    List<Handle<PlayerBattleStatElement>> elements;  ///< set in the template

    void Show();
};

/// The end of the older raid.
class RaidbossEndBattleUI : public Component {
public:
    // Set in the template.
    Handle<SceneObject> glowObject, titleWin, titleFailed, titleLose, raidbossGachaBtn;
    Handle<ControlPlayerBattleStat> raidbossStat;

    Shared<RaidbossRewardRecord> rankReward;

    void Init();
    void Show(bool /*isWin*/) {}
    void Hide();
};

}  // namespace QProject
