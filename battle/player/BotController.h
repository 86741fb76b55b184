#pragma once

#include "battle/player/PlayerController.h"
#include "zombies/RovivuTypes.h"

namespace engine {
class TwoBoneReach;
}  // namespace engine

namespace QProject {

struct GunFullModelAnimationRecord;

/// A player that fights by itself: team-mates and holograms. Seen with the whole body.
class BotController : public PlayerController {
public:
    // Set in the template; each may be missing.
    Handle<SceneObject> RotateSpine;   ///< the bone that turns to a target; it points where the bot aims
    Handle<SceneObject> SpineCopy;     ///< turns with it
    Handle<SceneObject> RotateTarget;  ///< the upper body, which takes that one's rotation
    Handle<TwoBoneReach> leftHandControl;
    Handle<SceneObject> ShieldFx, RecainFx;  ///< shown together after a respawn
    Handle<SceneObject> hpObject;            ///< where its bar of health is shown

    List<PosShowHP> listHpShow;  ///< its health after each hit; one is shown in a frame
    int indexShowHPBar = 0;      ///< the next of them

    void StartStep() override;
    void Init() override;
    void FindCamera() override {}
    void FrameStep() override;
    void PlayerStateNormal() override;
    void late() override;
    /// Its armour always counts.
    void BeHit(double dame, RovivuModel myModel, const Handle<RovivuBase>& attacker,
               bool isIgnoreArmor) override;
    void PlayerDead() override;
    void Respawn(bool shield) override;

    void SetActiveShieldFx(bool active);
    void OnDroneCanActivateHandler();                     ///< it waits for no button
    void RotateObjectToAimDir(SceneObject& thing) const;  ///< level with the ground

    /// Bends the spine as the gun needs it and puts the left hand on it.
    void HoldGun(const GunFullModelAnimationRecord& pose, const Handle<SceneObject>& leftHand);
    /// The left hand stays on the gun, or goes with the clip.
    void KeepLeftHandOnGun(bool onGun);

private:
    void Straighten();
};

}  // namespace QProject
