#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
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

    // Set in the template.
    Handle<SceneObject> _black;  ///< takes the touches for a moment
    Handle<engine::Label> txt_UpgradeLevel, txt_Damage, txt_GunPower;
    Color txt_Damage_NewColor = {0.63f, 0.94f, 0.02f};  ///< while it is large
    int damageFont = 20, damageLargeFont = 30;

    void created() override;

private:
    void Upgrade(WeaponShopUIAction action);
    void SwellDamage();

    Sequence seqUpgrade;
    Color usualColor;  ///< of the damage
};

}  // namespace QProject
