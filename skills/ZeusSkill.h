#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
class RovivuBase;
enum class DamageType : std::int32_t;

/// Lightning that strikes a zombie and leaps to others.
class ZeusSkill : public Component {
public:
    void Init(const Handle<RovivuBase>& /*origin*/, const Vector3& /*effectPoint*/, double /*originDamage*/,
              double /*damage*/, float /*subDamageRate*/, DamageType /*kind*/,
              const Handle<PlayerController>& /*player*/) {
        UNBUILT("ZeusSkill.Init");
    }
};

}  // namespace QProject
