#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class SpinMachineReward;
struct SpinMachineRewardPatternRecord;

/// What one pattern wins, and how often it comes.
class SpinMachineRewardRow : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _rewardPatternContainer;
    Handle<SceneObject> plus;  ///< stands between two symbols
    Handle<SpinMachineReward> _finalReward;
    Handle<Label> _rewardRate;

    void Init(const Handle<SceneObject>& cell, int maxSlot);
    void Refresh(const SpinMachineRewardPatternRecord& pattern, int slots);

    static std::string FormatRate(float rate);  ///< with three decimals

private:
    List<Handle<SpinMachineReward>> _rewardPatterns;
    List<Handle<SceneObject>>
        _plusIcons;  ///< each before the symbol of the same number; none before the first
};

/// The slot machine's table of prizes.
class SpinMachineRewardPanel : public Component {
public:
    // Set in the template.
    Handle<SceneObject> row;  ///< the original of the rows
    Handle<SceneObject> _rowContainer;

    void Init(const Handle<SceneObject>& cellTemplate, int rows, int maxSlot);
    void Refresh(int slots);
    void Hide();  ///< its close button

private:
    const Handle<SpinMachineRewardRow>& GetRowElement(int index);

    Handle<SceneObject> cell;
    int _maxSlot = 0;
    List<Handle<SpinMachineRewardRow>> _rows;
};

}  // namespace QProject
