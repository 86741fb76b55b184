#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
}

namespace QProject {

class PlayerController;

/// A capsule that freezes what is near where it lands, again and again.
class CapsuleComsumable : public Component {
public:
    Handle<Animator> animator;  ///< triggers: Idle, Start, End
    Handle<SceneObject> freezeEff;

    void ThrowCapsule(const Handle<PlayerController>& player);

    void frame() override;
    void contactBegan(const Contact& contact) override;

private:
    void Land();
    void Freeze();
    Routine End();

    Handle<PlayerController> playerController;
    double freezeDamage = 0;
    bool isActive = false;
    float repeatTime = 0;  ///< seconds until it freezes again
};

}  // namespace QProject
