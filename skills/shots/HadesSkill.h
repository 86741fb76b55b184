#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// A pool of lava that burns what comes into it, for as long as its effect is out.
class HadesSkill : public Component {
public:
    int kills = 0;

    void Init(const Vector3& des, double dmg, DamageType damageType,
              const Handle<PlayerController>& playerController);
    void AddKill() { ++kills; }
    void triggerEntered(Collider& other) override;

private:
    double damage = 0;
    DamageType damType = DamageType::Hades;
    Handle<PlayerController> player;
    bool countHit = false;  ///< it has counted as a hit of the gun
};

}  // namespace QProject
