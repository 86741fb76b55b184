/*
 * Builds a reel from two identical sets of eight shuffled rewards and moves the whole strip down a
 * little in each frame. Init must come first, since it makes the cells and stores the cell height
 * in which distances are measured. Roll only stores the target, frame does the moving, and
 * CancelRoll puts the strip exactly on the target, after a full run as well as an early end.
 */
#include "meta/shorttime/machine/SpinMachineColumn.h"

#include <algorithm>

#include "config/rewards/RewardTypes.h"
#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "meta/shorttime/machine/SpinMachineLevelDisplay.h"
#include "meta/shorttime/machine/SpinMachineReward.h"

namespace QProject {

void SpinMachineColumn::Init(const Handle<SceneObject>& cell, Vector2 cellSize, int requireLevel) {
    constexpr float kIconSize = 150;
    RequireLevel = requireLevel;
    _requireLevelDisplay->SetLevel(requireLevel);
    cellHeight = cellSize.y;
    for (int i = 0; i < kKinds; ++i) order.at(std::size_t(i)) = SpinMachineRewardType(i);
    for (SpinMachineRewardType& kind : order)
        std::swap(kind, order.at(std::size_t(sharedRandom().below(kKinds))));
    // Cells i and i + 8 get the same kind, so a shift by eight cells can't be seen. The jump back
    // in frame rests on this.
    for (int i = 0; i < 2 * kKinds; ++i) {
        _rewards.add(world().copy(cell, _rollObject)->component<SpinMachineReward>());
        _rewards.last()->Init({.size = cellSize,
                               .iconSize = kIconSize,
                               .height = float(i) * cellHeight,
                               .kind = order.at(std::size_t(i % kKinds))});
    }
    PutStripTo(0);
}

void SpinMachineColumn::SetStatus(bool locked) {
    IsLocked = locked;
    _rollObject->setActive(!locked);
    lock->setActive(locked);
}

/// The row that counts lies one cell above the strip's place, so the lowest cell never gets there.
int SpinMachineColumn::StopIndexOf(SpinMachineRewardType kind) const {
    // A kind in cell 3 stops the strip 2 cells down. Cell 0 would need -1, so its twin in cell 8
    // is used, 7 cells down.
    const int cell = int(std::ranges::find(order, kind) - order.begin());
    return (cell == 0 ? kKinds : cell) - 1;
}

void SpinMachineColumn::PutStripTo(float height) {
    _rollObject->box()->setAnchoredY(height);
}

void SpinMachineColumn::Blur(float factor) {
    _fakeRollFactor = clamp01(factor);
    for (const Handle<SpinMachineReward>& reward : _rewards) reward->FakeRollEffect(_fakeRollFactor);
}

// --- Rolling ----------------------------------------------------------------------------------------------

void SpinMachineColumn::Roll(int rollTimes, SpinMachineRewardType kind, float speed,
                             std::function<void()> onFinish) {
    _rollTimes = rollTimes;
    _stopIndex = StopIndexOf(kind);
    _speed = speed;
    _rollCount = 0;
    _fakeRollFactor = 0;
    _onFinish = std::move(onFinish);
    _rolling = true;
}

// Doesn't call _onFinish: a roll that is broken off from outside reports nothing.
void SpinMachineColumn::CancelRoll() {
    if (!std::exchange(_rolling, false)) return;
    PutStripTo(-float(_stopIndex) * cellHeight);
    Blur(0);
}

void SpinMachineColumn::frame() {
    constexpr float kSetsToSlowDown = 1.2f, kSlowest = 0.4f, kBlurPerSecond = 5;
    constexpr int kSetsToBlur = 2;
    if (!_rolling) return;
    const float set = float(kKinds) * cellHeight, seconds = clock().deltaTime();
    const bool isLastPass = _rollCount >= _rollTimes;
    float height = _rollObject->box()->anchoredPosition().y;
    // From height 0, with 4 sets to pass and stop index 2, 34 cells are left. Braking starts at
    // 9.6 cells (1.2 sets) and ends at 0.4 of the speed from 3.84 cells on, so the strip still
    // arrives.
    const float wayLeft = height + float(_stopIndex) * cellHeight + float(_rollTimes - _rollCount) * set;
    const float share = wayLeft / (set * kSetsToSlowDown);
    height -= _speed * std::clamp(share, kSlowest, 1.f) * seconds;
    // A frame can overshoot the target, and CancelRoll corrects that before the callback runs.
    if (isLastPass && -height > float(_stopIndex) * cellHeight) {
        CancelRoll();
        if (_onFinish) _onFinish();
        return;
    }
    // The blur grows to full within 0.2 seconds, then fades with the braking.
    Blur(_rollCount < kSetsToBlur ? _fakeRollFactor + kBlurPerSecond * seconds : share);
    if (-height > set) {
        height += set;
        ++_rollCount;
    }
    PutStripTo(height);
}

DESCRIBE(SpinMachineColumn, Component) {
    FIELDS(_rollObject, lock, _requireLevelDisplay);
}

}  // namespace QProject
