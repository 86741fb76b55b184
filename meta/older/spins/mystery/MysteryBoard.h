#pragma once

#include <functional>

#include "config/rewards/ConfigMysteryReward.h"
#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class MysteryDraw;
class SpinRewardFxItem;
class SpinRewardItem;

/// The rewards of a mystery spin on their places. A light runs over those that are left, slower and slower,
/// and stops on the one that was drawn.
class MysteryBoard : public Component {
public:
    using Row = ConfigMysteryRewardRecord;

    // Set in the template.
    List<Handle<SceneObject>> showPos;    ///< places, by the rows' `slotId`
    List<Handle<SpinRewardFxItem>> effs;  ///< the light of each
    Handle<SceneObject> cell;             ///< with a SpinRewardItem
    Handle<Label> rewardName;             ///< of the reward that the player has touched
    Curve animSpinCurve;                  ///< stretches the steps; over the spin, from 0 to 1
    float splitPerRewardTime = 0.15f;     ///< seconds of a step
    float totalSpinTime = 4;              ///< seconds of a spin ...
    float timeOffsetShowReward = 0.4f;    ///< ... in the last of which the light stands still
    float delayShowResult = 0.5f;         ///< until the won reward flashes

    OrderedMap<int, Handle<SpinRewardItem>> dicUIItems;  ///< by row

    void CreateReward(const MysteryDraw& draw);  ///< as it stands now
    void SelectReward(const Shared<Row>& row);
    /// Runs to that reward, then calls `landed`.
    void Spin(const Shared<Row>& won, std::function<void()> landed);
    bool IsSpinning() const { return bool(won); }

    /// How long the event still runs. `text` is what the time is put into.
    static void ShowTimeLeft(const Handle<Label>& label, const std::string& text);

    void frame() override;

private:
    void Step();
    void Land();
    void Light(int slot, bool isOn);
    void SetRewardFocus(const Row& row);
    void BlurReceivedObj(int slot, bool isReceived);

    Shared<Row> won;  ///< none when no spin runs
    std::function<void()> landed;
    List<int> openSlots;        ///< those that the light runs over
    bool isShowReward = false;  ///< it has taken its last step
    int spinIndex = 0;          ///< place of the light
    int oldSelectId = -1;       ///< row
    float countTime = 0, countTotalTime = 0;
};

}  // namespace QProject
