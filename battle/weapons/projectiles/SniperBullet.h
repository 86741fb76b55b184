#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuBase;

/// The bullet that wins a battle, in slow motion and with the camera on it. It takes the battle's
/// `playingLastShotSniperStep` on from its flight to the touch and the zombie's fall; the way out of the
/// battle clears it away.
class SniperBullet : public Component {
public:
    static constexpr int kFlies = 1, kTouches = 2, kFalls = 3;  ///< those steps

    // Authored.
    Handle<SceneObject> Bullet;                        ///< what is seen of it
    float bulletRotateSpeed = 0, bulletRotateAcc = 0;  ///< its spin, in degrees
    float speed = 1, accelerate = 1;                   ///< in ways to its goal
    float backSpeed = 0.25f;                           ///< metres in a second, after the touch
    float timeDelayActionState2 = 0.25f;               ///< seconds from the touch until it turns

    bool isTouchRovivu = false;

    void Init(const Vector3& des, const Handle<RovivuBase>& z);
    void OnTouchRovivu();

    void frame() override;
    void triggerEntered(Collider& other) override;

private:
    void Fly();
    void WatchRovivu();
    Routine PlaySound();
    Routine EaseSlowMotion();
    Routine LetRovivuFall();

    Handle<RovivuBase> rovivu;  ///< that the shot has killed
    Vector3 toPoint, direction;
    float currentspeed = 0, currentrotatespeed = 0;
    float timeActionState2 = 0;  ///< scaled time from which it turns
};

}  // namespace QProject
