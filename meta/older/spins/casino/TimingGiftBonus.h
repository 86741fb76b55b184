#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

class TimingGiftBonus;
struct ConfigTGBonusRuleData;
struct SupplyDepotSpinCountEvent;

enum class TimingMilestoneStatus : std::int32_t { Disable, CanClaim, Claimed };

/// A bonus for so many spins in one day.
class ControlTimingMilestone : public Component {
public:
    // Set in the template.
    Handle<Image> _milestoneIcon;
    Handle<Label> _numSpinLabel, _rewardLabel;
    Handle<Button> _btnClaim;
    Handle<SceneObject> _milestoneEffect;  ///< glows while it waits to be taken
    Handle<SceneObject> _bgClaimed;

    void Init(Shared<ConfigTGBonusRuleData> record, float position);
    void UpdateStatus();
    void Claim();

private:
    Shared<ConfigTGBonusRuleData> _record;
    TimingMilestoneStatus _currentStatus{};
};

/// The bonuses of the timing gift: along a bar that fills with the day's spins, and explained in a popup.
class TimingGiftBonus : public Component {
public:
    static constexpr float spinProgressBarW = 380, spinProgressBarStartX = -270;  ///< its length and start

    // Set in the template.
    List<Handle<ControlTimingMilestone>> milestones;  ///< the first one; the others are its copies
    Handle<ProgressBar> progress;
    Handle<Label> currentSpinCount;
    Handle<SceneObject> notifyDot;  ///< there is something to take ...
    Handle<Label> notifyNumber;     ///< ... so much
    Handle<SceneObject> popupProgressBonusSpin;
    Handle<Label> rewardTitle, rewardCaption;
    Handle<ProgressBar> progressSpin;

    static int MaxNumSpinBonusRule(const List<Shared<ConfigTGBonusRuleData>>& rules);
    /// Where they stand along the bar.
    static List<float> CalculateMilestonePosition(const List<Shared<ConfigTGBonusRuleData>>& rules);

    void OnShowSpinInfo();
    void OnHideSpinInfo();
    void UpdateSpinProgressInfo();

    void created() override;
    void enabled() override;
    void disabled() override;

private:
    void OnSpinCountChange(const SupplyDepotSpinCountEvent& event);
};

}  // namespace QProject
