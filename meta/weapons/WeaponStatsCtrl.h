#pragma once

#include <limits>
#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// A bar for one property of a gun: how much of it there is, what the next upgrades add, and what is still
/// open beyond them.
class WeaponStatsCtrl : public Component {
public:
    static constexpr double kNoValue = std::numeric_limits<double>::lowest();

    /// `parts`: what there is, what the next upgrades add, the rest; with other than three the bar stays as
    /// it is. The shown value grows by the share `buff`; `skinBuff` is written behind it.
    void Init(const std::string& name, const List<int>& parts, float delay, double value, float buff,
              double skinBuff);

    // Set in the template.
    bool _simpleUI = false;  ///< without any movement
    Handle<engine::Image> _base, _max, _lightFx, _upgradeFx, _maxFx;
    Handle<engine::Label> _upgradeText, _statName;
    float _animSpeed = 1;  ///< seconds of its steps
    Handle<engine::ParticleSystem> parLineEffect;

    void created() override;
    void enabled() override;

private:
    void ResetData();
    void PlayAnim(bool isMax);
    static std::string ValueText(double value, float buff, double skinBuff);

    Color _startColorOfUpgradeFx, _startColorOfMaxFx, _startColorOfUpgradeText;
    Sequence _statSequence, _initSequence;
};

}  // namespace QProject
