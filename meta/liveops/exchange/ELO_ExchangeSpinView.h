#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "ui/navigation/View.h"

namespace QProject {

class ELO_ExchangeSpinMilestones;
class ELO_ExchangeSpinRewardItem;
class ELO_ExchangeSpinRewardPanel;
class ELO_ExchangeSpinRewardRatePanel;

/// The exchange spin: gold draws from a board of rewards, most of which can be won only so often. Spins lead
/// to milestones, which give crystals for the event's shop.
class ELO_ExchangeSpinView : public View {
public:
    static constexpr std::string_view kScreen = "Screen_ELO_ExchangeSpinView";

    // Set in the template.
    int _spinCost = 9, _spin10TimesCost = 89;  ///< gold
    int _maxRandomTime = 0;                    ///< slots that light up before a single spin stops
    Handle<SceneObject> _cheatGroup;
    Handle<engine::CanvasGroup> _groupInteractable;
    Handle<Label> _currentCrystal, _spinCostLabel, _spin10TimesCostLabel, _spinCount, _remainingTime;
    Handle<Button> _spinBtn, _spin10TimesBtn;
    Handle<ELO_ExchangeSpinMilestones> _milestones;
    Handle<ELO_ExchangeSpinRewardPanel> _rewardPanel;
    Handle<ELO_ExchangeSpinRewardRatePanel> _rewardRatePanel;
    List<Handle<ELO_ExchangeSpinRewardItem>> _rewards;  ///< slots; each shows the row with its number
    Handle<Toggle> _toggleSkipAnimation;

    void Show() override;
    void Refresh();
    void SetViewInteractable(bool isInteractable);

    // The buttons.
    void OnClickSpin() { AskToSpin(1, _spinCost); }
    void OnClickSpin10Times() { AskToSpin(10, _spin10TimesCost); }
    void OnClickExchange();
    void OnClickQuestion();
    void OnClickRewardRateBtn();
    void OnToolTipTouchAreaPointerDown(int slot);

    // Of developers.
    void CheatResetAll();
    void CheatResetSpin();
    void CheatResetExchange();
    void CheatResetMilestones();
    void CheatAddCrystal(int count);

    void frame() override;
    void disabled() override;

private:
    using Counts = OrderedMap<int, int>;

    void AskToSpin(int times, int cost);
    void Spin(int times, int cost);
    Routine PlaySpin(Counts counts);  ///< on the board; the counts are those before it
    Routine LightUpSlots(List<int> open);
    Routine Collect(float delay);
    Routine Hold(Routine play);  ///< with the screen locked
    void RefreshRewards();
    void RefreshMilestones();
    void RefreshCurrentCrystal();

    RoutineHandle playing;
};

}  // namespace QProject
