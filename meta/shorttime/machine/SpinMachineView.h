#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/tween/Sequence.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class SpinMachineColumn;
class SpinMachineLevelDisplay;
class SpinMachineReward;
class SpinMachineRewardPanel;
enum class SpinMachineRewardType : std::int32_t;
struct SpinMachineLevelRecord;
struct SpinMachineRewardPatternRecord;

/// The slot machine of the short-time event. A spin costs coins of the event. The machine's level, which is
/// raised with tokens, decides how many reels turn and how much they give.
///
/// A spin is paid in the same save as its reward is given, when its reels stand still. Who leaves before that
/// has paid nothing and won nothing.
class SpinMachineView : public View {
public:
    // Set in the template.
    Handle<SceneObject> _columnContainer;
    Handle<SceneObject> column, cell;  ///< the originals of the reels and of their rewards
    Handle<SpinMachineRewardPanel> _rewardPanel;
    Vector2 _rewardSize;   ///< of a cell on a reel
    float _rollSpeed = 0;  ///< units per second
    Handle<Label> _spinCost, _levelUpCost;
    Handle<Button> _spinBtn, _levelUpBtn, _showRewardPanelBtn;
    Handle<SpinMachineLevelDisplay> _currentLevelDisplay;
    Handle<Label> _currentCoinText, _currentTokenText;
    Handle<SpinMachineReward> _finalReward;  ///< what was won, at large
    Handle<Label> _finalRewardAmount;
    Handle<ParticleSystem> _finalEffect;

    // The buttons.
    void Spin();
    void LevelUp();
    void ShowRewardPanel();

    void UpdateSpinInfo();
    void UpdateLevelInfo();
    void UpdateCurrency();
    void UpdateRewardPanel();

    /// Draws by the rates that the table of prizes shows; none when the machine has no patterns.
    Shared<SpinMachineRewardPatternRecord> GenerateReward() const;
    /// What each reel shall show: the reward on the first ones, as many as the pattern asks for, and on each
    /// of the others something else.
    List<SpinMachineRewardType> GetRewardSlot(const SpinMachineRewardPatternRecord& pattern) const;

    void PreRender() override;
    void Show() override;
    void Hide() override;

private:
    void SetUp();
    void HandleColumnRollFinish();
    void CollectReward();
    void Commit(int amount);
    void CollectRewardFinish();
    void CancelSpin();
    void HideFinalReward();

    bool _isInit = false;
    Shared<SpinMachineLevelRecord> _currentMachineConfig;
    List<Handle<SpinMachineColumn>> _columns;

    Shared<SpinMachineRewardPatternRecord> _rewardPattern;  ///< of the running spin; none: it stands still
    int rolling = 0;                                        ///< reels that still turn
    Tween collecting;                                       ///< from the last reel's stop to the end
};

}  // namespace QProject
