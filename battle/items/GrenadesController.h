#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// A grenade in the air.
class GrenadesController : public Component {
public:
    std::string strDestroyEffect = "Effects/FX Explosion Fireball Upward Small Ver 2";

    /// It bursts after so many seconds, or at a zombie.
    void ThrowGrenades(const Handle<PlayerController>& player, const Vector3& velocity, float delay);
    void BumBum() { isExplosing = true; }  ///< at once

    void frame() override;
    void contactBegan(const Contact& contact) override;

private:
    void Explode();

    Handle<PlayerController> owner;
    /// Bought by the player, and not the gift of a revive. That is known only while it is thrown.
    bool isFrag = false;
    bool isExplosing = false;
    float bornTime = 0;  ///< seconds since the throw
    float delayInSecond = 1;
};

}  // namespace QProject
