#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class GunController;
class SawBulletAnimation;

/// The effects of a gun's model. Its clips and the gun call them.
class GunAnimEvent : public Component {
public:
    Handle<GunController> gunController;  ///< the gun that shows the model
    Handle<SawBulletAnimation> sawBullet;
    Handle<SceneObject> LeftHandPoint;  ///< where the left hand holds the gun

    void playFXMagnumUltimate() { UNBUILT("GunAnimEvent.playFXMagnumUltimate"); }  ///< its best shot is ready
    void playFlameThrowerFire() { UNBUILT("GunAnimEvent.playFlameThrowerFire"); }
    void AddFireForce() { UNBUILT("GunAnimEvent.AddFireForce"); }  ///< what hangs on the gun swings
    void SetActiveMagEffect(bool /*active*/) { UNBUILT("GunAnimEvent.SetActiveMagEffect"); }
    void HideMesh(bool /*shown*/) { UNBUILT("GunAnimEvent.HideMesh"); }  ///< shows or hides the second gun
    void SetActiveFX(bool /*active*/) { UNBUILT("GunAnimEvent.SetActiveFX"); }
};

}  // namespace QProject
