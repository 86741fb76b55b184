#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "flow/battle/EventScores.h"
#include "ui/widgets/tooltips/BoostItemBattleToolTip.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
class Sprite;
}  // namespace engine

namespace QProject {

class ControlResult_Scroll;
struct BattleReward;

/// One thing that a battle has earned: its picture, how much of it, and what boosts have added.
class BattleRewardItem : public Component {
public:
    // Authored.
    Handle<Image> icon;
    Handle<Label> amount;
    Handle<SceneObject> badge;  ///< a click explains it
    Handle<Label> txtBonus;

    void Show(int base, int bonus, List<BoostRecord> boosts = {});
    void Show(const std::string& text, const Handle<Sprite>& picture);
    void CountUp(int from, int to, float seconds);
    void AddBoost(const BoostRecord& boost);
    void ShowToolTip();

private:
    void ShowBadge();
    float BoostRate() const;

    int base = 0;  ///< without the boosts
    List<BoostRecord> boosts;
};

/// The panel of a result with everything that was earned. It only shows: all of it is the player's already.
class RewardEndBattleUI : public Component {
public:
    // Authored.
    Handle<BattleRewardItem> cash, gold, skin, box;
    Handle<BattleRewardItem> token;  ///< of the short-time event
    Handle<BattleRewardItem> seasonPass, headShotMaster, bulletRush, survivalCup;
    Handle<ControlResult_Scroll> scroll;             ///< their bar
    Handle<SceneObject> doubleReward;                ///< the offer to double it for an ad
    Handle<ParticleSystem> fxDoubleRewardLightning;  ///< around the cash while it grows ...
    Handle<ParticleSystem> fxDoubleRewardExplode;    ///< ... and when it lands
    Handle<Label> txtCashDouble, txtGoldDouble;      ///< what it would be then, each beside its icon

    void ShowReward(const BattleReward& reward, const List<EventScore>& scores);
    void ShowBoxReward(const Handle<Sprite>& picture);
    void ShowTokenReward(int number, int forHiddenObject, const Handle<Sprite>& picture);

    void ShowDoubleReward(const BattleReward& reward, int times);
    void HideDoubleReward();
    void PlayAnimDoubleCash(const BattleReward& reward, int added);

private:
    void ShowSkin(const std::string& key);
    Handle<BattleRewardItem> ItemOf(EventID event) const;
};

}  // namespace QProject
