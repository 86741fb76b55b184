#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// A charge that an explosive bullet leaves in a zombie.
class ExplosiveBoost : public Component {
public:
    Handle<SceneObject> root;        ///< the charge, seen until it bursts
    Handle<SceneObject> explodeEff;  ///< the blast

    void SetTarget(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie,
                   const Handle<SceneObject>& part);

    void frame() override;

private:
    void Explode();

    Handle<PlayerController> player;
    Handle<RovivuBase> target;
    float countdown = 0;  ///< seconds
};

}  // namespace QProject
