#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Label;
}

namespace QProject {

enum class WeaponShopUIAction : std::int32_t;

/// Celebrates an upgrade in the weapon shop. Its first step is the upgrade itself: it raises the action that
/// spends the money, within the call. For half a second after it, the shop's `doneUpgrade` is off.
class WeaponUpgradeEffect : public Component {
public:
    /// `WeaponUpgrade` for a gun level, `UpgradeRank` for a rank.
    void StartPlayEffectUpgrade(WeaponShopUIAction action);
    // What is seen of it besides the numbers.
    void UpdateEffectProcessing();  ///< sparks run from the button to the power
    void PlayStarEffect();          ///< a star lands there, for a new rank

    // Set in the template.
    Handle<SceneObject> _black;  ///< takes the touches for a moment
    Handle<engine::Label> txt_UpgradeLevel, txt_Damage, txt_GunPower;
    Color txt_Damage_NewColor = {0.63f, 0.94f, 0.02f};  ///< while it is large
    int damageFont = 20, damageLargeFont = 30;
    Handle<SceneObject> _star, _upgradeProcess1, _upgradeProcess2;
    Handle<SceneObject> _spline1, _spline2;  ///< the sparks' ways, a child for each point
    float _timeProcessUpgrade = 2;           ///< seconds that a spark takes
    Vector2 _starStartUpgradePos{568, -152};

    void created() override;

private:
    void Upgrade(WeaponShopUIAction action);
    void SwellDamage();
    void Run(const Handle<SceneObject>& spark, const Vector2& start, const Handle<SceneObject>& way);

    Sequence seqUpgrade;
    Color usualColor;  ///< of the damage
    Vector2 _startOriginalPosition, sparkStart;
};

}  // namespace QProject
