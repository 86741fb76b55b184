#pragma once

#include "config/rewards/ConfigEndlessReward.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The bonus of a cleared wave. The first time it is fixed; later a reel draws it. What it shows is noted for
/// the battle at once, before the reel has stopped.
class WaveBonusDialog : public Component {
public:
    using Reward = Shared<ConfigEndlessRewardRandomRecord>;
    enum class SlotState : std::int32_t { Stop, Start, Running, End };

    // Set in the template. Every item has its amount in "lbNumber".
    List<Handle<SceneObject>> RewardFirstItems;   ///< gold and cash
    Handle<SceneObject> goRewardRandom;           ///< the reel
    List<Handle<SceneObject>> RewardRandomItems;  ///< on it, in the order of their options
    Curve curveStart, curveEnd;                   ///< the reel's pace while it winds back, and settles
    Handle<TweenComponent> tweenalpha;

    void ShowWaveBonus(int wave, bool firsttime, int gold, int cash);
    void HideWaveBonus() { AlphaPopup(1, 0); }
    Routine Hide(float wait);
    void AlphaPopup(float from, float to);

    void RandomReward(const List<Reward>& rewards);  ///< draws one, and spins the reel to it
    void InitSlot(const List<Reward>& rewards);
    void AddToResultReward(int type, int number);
    void AddFragmentReward(int gunid, int amount);
    static constexpr bool CheckHavePermanentBoost(const Reward& /*reward*/) { return false; }

    SlotState CurState = SlotState::Stop;
    Reward curReward;  ///< the drawn one

    void frame() override;

private:
    static constexpr float kItemHeight = 110;
    static constexpr float RunningSpeed = 1200, StartSpeed = 100, EndSpeed = 150;  ///< units per second

    Routine StartSlot();
    void WindBack(float time);
    void Run(float time);
    void Settle(float time);
    void MoveItems(float way);
    float HeightOfDrawn() const;

    int drawnPlace = 0;      ///< of the drawn one, on the reel
    float CurTime = 0;       ///< seconds in this state
    float moveDistance = 0;  ///< of winding back
    float timeplaysound = 0;
};

}  // namespace QProject
