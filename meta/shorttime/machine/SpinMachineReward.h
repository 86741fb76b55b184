#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class SpinMachineRewardType : std::int32_t;

/// A reward of the slot machine: a cell of its reels, of its table of prizes, or what was won at large.
class SpinMachineReward : public Component {
public:
    struct Look {
        Vector2 size;
        float iconSize = 0;
        float height = 0;  ///< above the place of its parent
        SpinMachineRewardType kind{};
        float patternFactor = 1;
        bool showsAmount = false;
    };

    // Set in the template.
    Handle<Image> _icon;
    Handle<Image> _iconFakeTop, _iconFakeBottom;  ///< copies that blur it while it moves
    Handle<Label> _amount;
    Curve _alphaRealCurve, _alphaFakeCurve;  ///< of the icon and its copies, by the blur

    void Init(const Look& look);
    void Refresh();  ///< the amount, at the machine's present level
    void FakeRollEffect(float factor);

    /// What the player gets of a kind now, for a pattern with that factor.
    static int AmountOf(SpinMachineRewardType kind, float patternFactor);

private:
    SpinMachineRewardType _rewardType{};
    float _rewardPatternFactor = 1;
};

}  // namespace QProject
