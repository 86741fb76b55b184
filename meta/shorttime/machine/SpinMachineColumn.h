#pragma once

#include <array>
#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class SpinMachineLevelDisplay;
class SpinMachineReward;
enum class SpinMachineRewardType : std::int32_t;

/// One reel of the slot machine: a strip with each reward twice, which jumps back by one of the two sets as
/// it runs down, and so never ends.
class SpinMachineColumn : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _rollObject;  ///< the strip. Its place is one cell below the row that counts
    Handle<SceneObject> lock;         ///< covers it below its level
    Handle<SpinMachineLevelDisplay> _requireLevelDisplay;

    bool IsLocked = false;
    int RequireLevel = 0;

    void Init(const Handle<SceneObject>& cell, Vector2 cellSize, int requireLevel);
    void SetStatus(bool locked);

    /// Runs past so many sets, and then stops on that reward. `speed` is in units per second.
    void Roll(int rollTimes, SpinMachineRewardType kind, float speed, std::function<void()> onFinish);
    void CancelRoll();  ///< it stands where it would have stopped

    void frame() override;

private:
    static constexpr int kKinds = 8;

    int StopIndexOf(SpinMachineRewardType kind) const;
    void PutStripTo(float height);
    void Blur(float factor);

    List<Handle<SpinMachineReward>> _rewards;  ///< from the bottom up
    std::array<SpinMachineRewardType, kKinds> order{};
    float cellHeight = 0;

    // While it rolls.
    bool _rolling = false;
    int _rollTimes = 0, _rollCount = 0;  ///< sets to pass, and those passed
    int _stopIndex = 0;                  ///< cells from the strip's place to where it stops
    float _speed = 0;
    float _fakeRollFactor = 0;  ///< the blur, 0 to 1
    std::function<void()> _onFinish;
};

}  // namespace QProject
