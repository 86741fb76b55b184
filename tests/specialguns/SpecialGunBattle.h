/*
 * Sets up a battle around one special gun and lets a test fire it at zombies that neither move nor
 * die. The constructor equips the gun, runs the battle for a second and rules out critical hits.
 * Target places a zombie relative to the way the player looks at that moment, so targets are
 * placed before AimAt turns the view. Lost then reads the damage from the total that Target has
 * set.
 */
#pragma once

#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "tests/zombies/kinds/KindBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

constexpr int kFlameThrowerId = 5, kBeamGunId = 23, kSprayGunId = 24, kVulcanId = 26, kBeeGunId = 27;

/// The empty battle with that gun in the hands and the pistol behind it. No hit is a critical one.
class SpecialGunBattle : public KindBattle {
public:
    explicit SpecialGunBattle(int gunId) {
        TakeIntoHands(gunId);
        Run(1);
        gun().fatalPercent = gun().baseFatalPercent = gun().originalFatalPercent = -1;
    }

    static void TakeIntoHands(int gunId) {
        constexpr int kPistol = 2;
        QSystem& system = *QSystem::instance();
        system.skins.UnlockGunByEvent(gunId, 0, false);
        system.guns.EquipedItems(0, gunId);
        system.guns.EquipedItems(1, kPistol);
        // Loads the gun of the first slot, so both slots have to be filled before.
        system.state.player->gun->LoadAndInitGunFirstSlot();
    }

    GunController& gun() const { return *player()->gun; }
    void Trigger(bool isPressed) const { MainUIEvent::instance()->OnFireBtnPressEvent(isPressed, player()); }

    /// A zombie that stands there and outlasts any test. `degrees`: to the right of the view.
    Handle<RovivuBase> Target(float metres, float degrees = 0, int zombieId = 101) {
        const Handle<RovivuBase> zombie = Spawn(zombieId);
        RunUntil([&] { return zombie->CanAffect() && zombie->isStartedAction; }, 10);
        Run(RovivuBase::IMMORTAL_TIME);
        const SceneObject& eye = player()->object();
        // The height is taken out of the view, so looking up or down does not change the distance:
        // 3 metres at 180 degrees is 3 metres straight behind.
        const Vector3 way = Quaternion::euler(0, degrees, 0) * eye.forward().withY(0).normalized();
        zombie->SetAnimationSpeed(0);
        zombie->setEnabled(false);
        Run(0.1f);
        zombie->object().setPosition((eye.position() + way * metres).withY(zombie->object().position().y));
        // Head, body and limbs have health of their own, so they are raised along with the total.
        zombie->totalHP = zombie->curHeadHP = zombie->curBodyHP = kTough;
        zombie->curLArmHP = zombie->curRArmHP = zombie->curLLegHP = zombie->curRLegHP = kTough;
        zombie->SetCurTotalHP(kTough);
        Run(0.1f);
        return zombie;
    }
    // Holds only for a zombie from Target, whose total starts at kTough: 999,700 left means 300
    // lost.
    static double Lost(const Handle<RovivuBase>& zombie) { return kTough - zombie->curTotalHP(); }

    void AimAt(const Vector3& point) const {
        player()->object().lookAt(point);
        player()->SetPlayerRotation(player()->object().rotation());
    }
    // Aims at the pelvis; the position of the zombie itself is at its feet.
    void AimAt(const Handle<RovivuBase>& zombie) const { AimAt(zombie->pelvis->object().position()); }

private:
    static constexpr double kTough = 1'000'000;
};

}  // namespace QProject
