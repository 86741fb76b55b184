#pragma once

#include "battle/weapons/GunController.h"

namespace QProject {

/// What a pair of guns does differently.
class DoubleGunBase {
public:
    explicit DoubleGunBase(const Handle<GunController>& gun) : gunController(gun) {}
    virtual ~DoubleGunBase() = default;

    Handle<GunController> gunController;

    /// Before each trigger: the fuller one fires.
    virtual void HandleShotting() {
        gunController->isRightGunShooting = gunController->curBullet() >= gunController->curBulletLeft();
    }
    virtual void UltimateShooting() {}
};

}  // namespace QProject
