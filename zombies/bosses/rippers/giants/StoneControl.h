#pragma once

#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace QProject {

class FastCollider;
class GiantRipper;
class RovivuPartDetectOnHit;

/// A stone that a ripper boss carries, until he hurls it or it is shot to pieces.
class StoneControl {
public:
    // Authored.
    Handle<SceneObject> gameObject;     ///< what shots meet
    Handle<SceneObject> view, trailFx;  ///< what is seen of it on the boss
    Handle<SceneObject> flyingStone, explosionFx;

    double hp = 0;  ///< none once it is thrown
    bool isStoneFlying = false;
    Handle<QProject::FastCollider> FastCollider;
    Handle<RovivuPartDetectOnHit> Part;

    bool IsDead() const { return hp <= 0; }
    Vector3 position() const { return gameObject->position(); }

    void Init(GiantRipper& boss);
    void Setup() { trailFx->setActive(true); }
    Handle<SceneObject> BeHit(double dmg);  ///< where its bar is shown; none when it has burst
    void Shot();
    void UpdateStone();

private:
    void Detach();
    void Arrive();

    GiantRipper* owner = nullptr;
    Vector3 rotateAxis;  ///< of its flight
};

}  // namespace QProject
