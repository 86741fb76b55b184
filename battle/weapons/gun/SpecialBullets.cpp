/*
 * Puts a gun's special ammunition on a timer: SetupSepecialAmmo fills the time and the bullet from
 * a crate, and UpdateSpecialBulletTime counts down and resets the bullet.
 */
#include "battle/weapons/GunController.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "data/weapons/Armour.h"

namespace QProject {

void GunController::SetupSepecialAmmo(const AmmoCrateRecord& crateConfig,
                                      const SpecialBullet::Effects& fxList,
                                      const Handle<Material>& zbSkinMat) {
    specialBulletTime = specialBulletMaxTime = crateConfig.time;
    specialBullet.Refresh(crateConfig, fxList, zbSkinMat);
}

void GunController::UpdateSpecialBulletTime() {
    // Zero or less means that no timer runs, so Reset comes once, on the call that reaches zero.
    if (specialBulletTime <= 0) return;
    specialBulletTime -= TimeScaleManager::ScaleDeltaTime();
    if (specialBulletTime <= 0) specialBullet.Reset();
}

void GunController::RemoveSpecialBullet() {
    QSystem::instance()->armour.RemoveSpecialBullet(gunID, curSpecialBullet,
                                                    [this](int left) { SetCurBullet(left); });
}

}  // namespace QProject
