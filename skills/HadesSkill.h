#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
enum class DamageType : std::int32_t;

/// A pool of lava below a zombie.
class HadesSkill : public Component {
public:
    void Init(const Vector3& /*position*/, double /*damage*/, DamageType /*kind*/,
              const Handle<PlayerController>& /*player*/) {
        UNBUILT("HadesSkill.Init");
    }
};

}  // namespace QProject
