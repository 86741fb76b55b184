#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class BattlePreparationView;
class WeaponInfoCtrl;
struct UpgradeWeaponRecord;

/// One of the two guns on the older screen before a battle, with ways to the gun shop and to its skins.
class BattlePrepareWeaponCtrl : public Component {
public:
    // Set in the template.
    Handle<WeaponInfoCtrl> weaponInfoCtrl;
    Handle<SceneObject> challengeLockObj;
    Handle<BattlePreparationView> view;

    Shared<UpgradeWeaponRecord> record;

    void Setup(const Shared<UpgradeWeaponRecord>& gun);  ///< none: it stays as it is
    void ShowLockGun(bool isLock);
    bool IsGunIconAvailable() const;
    void OnWeaponShopClick();
    void OnBuySkinClick();
};

}  // namespace QProject
