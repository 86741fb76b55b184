#pragma once

#include <memory>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

class FastCollider;
class PlayerController;
class SpAb;

/// The projectile of an ability on its way from the player's eyes. It follows a marker that goes from the
/// point aimed at to the chosen zombie, and asks `PlayerController::UseSpAbCallBack` whether it has hit
/// something. Its object ends with the shot.
class ControlSkillBullet : public Component {
public:
    // Where a zombie is looked for.
    float rangeSkill = 3;  ///< metres; nearer ones are left alone
    float radius = 0.5f;   ///< of the line
    float angle = 15;      ///< of the cone, in degrees

    Handle<FastCollider> fastTarget;  ///< none: it flies to the point aimed at

    void FireSpAb(const std::shared_ptr<SpAb>& ability, const Handle<PlayerController>& player);

private:
    bool Launch();
    void FindTarget();
    void OnUpdateParam1();  ///< the marker has moved
    void OnComplete1();     ///< it has arrived
    void End();

    Handle<PlayerController> playerController;
    std::shared_ptr<SpAb> spAb;
    Handle<SceneObject> bulletSkill;
    Vector3 marker;
    Vector3 lastPos;  ///< of the bullet, when it was last tested
    int fame = 0;     ///< moves of the marker since then
    Tween tweener2;   ///< of the marker
    Tween tweener3;   ///< of the bullet, to where the marker was
};

}  // namespace QProject
