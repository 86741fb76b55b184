/*
 * Runs the beam of a gun of type BrokenThor. SetUpBeam matches the beam controller to the current
 * gun and model, CheckShowBrokenThor decides whether it shows, and the two Update methods aim it
 * from the muzzle at a target or along a reflection. Both do nothing unless CanFocusBeam agrees.
 */
#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "skills/HologramSkill.h"

namespace QProject {

// Another gun type only hides the beam. The controller is kept while it sits on the current model,
// and is built anew otherwise.
void GunController::SetUpBeam() {
    const bool isBeamGun = Is(GunType::BrokenThor);
    if (!isBeamGun) {
        if (brokenThor) brokenThor->Hide();
    } else if (brokenThor && brokenThor->IsOn(gunModelChild)) {
        CheckShowBrokenThor();
    } else {
        if (brokenThor) brokenThor->DestroyRays();  // its model was loaded anew
        brokenThor = std::make_shared<BrokenThorController>(gunModelChild, *gunConfig, playerController);
    }
    // Other guns must not touch the HUD, which belongs to the main player.
    if (IsMains()) ToggleMainUIElementForBrokenThor(isBeamGun);
}

bool GunController::IsBrokenThorActive() const {
    return brokenThor && brokenThor->isActive;
}

// Hides the beam if its player is a hologram and some player's hologram skill is no longer
// activated while its bot holds this very gun.
void GunController::CheckShowBrokenThor() {
    const auto isFadedCopy = [this](const Handle<PlayerController>& owner) {
        const Handle<HologramSkill> skill = owner ? owner->HologramSkill : nullptr;
        return skill && !skill->IsActivated && skill->bot && skill->bot->gun == Handle<GunController>(this);
    };
    const bool isOff =
        playerController->isHologram && std::ranges::any_of(QSystem::instance()->state.players, isFadedCopy);
    if (brokenThor) isOff ? brokenThor->Hide() : brokenThor->Show();
}

void GunController::ToggleMainUIElementForBrokenThor(bool show) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return;
    // The reload button and the beam's arrows take turns: one shows while the other is hidden.
    hud->ToggleReloadBtn(!show);
    if (hud->brokenThorArrows) hud->brokenThorArrows->setActive(show);
}

// The beam needs a controller that isn't overheated, a gun that is shooting and hands that aren't
// idle.
bool GunController::CanFocusBeam() const {
    return brokenThor && !brokenThor->IsOverHeat && IsShooting() && handStatus != TwoHandStatus::Idle;
}

void GunController::UpdateBrokenThorStraight(const Vector3& des, const Handle<RovivuPartDetectOnHit>& part,
                                             bool /*freezeBySkin*/, bool powerFirstBullet) {
    // The rays themselves never freeze.
    if (CanFocusBeam()) brokenThor->FocusShotStraight(OBFire()->position(), des, part, powerFirstBullet);
}

void GunController::UpdateBrokenThorReflect(const Vector3& des, const Vector3& normal) {
    if (CanFocusBeam()) brokenThor->FocusShotReflect(OBFire()->position(), des, normal);
}

}  // namespace QProject
