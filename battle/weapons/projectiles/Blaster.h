#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "zombies/RovivuPart.h"

namespace QProject {

enum class eBlasterDmgState : std::int32_t { Normal = 0, xDmg = 1 };

/// A bolt of the blaster on its way.
class Blaster : public Component {
public:
    eBlasterDmgState currentDmgState = eBlasterDmgState::Normal;  ///< of the shot that sent it
    double damage = 0;
    DamageType damType = DamageType::Normal;
    RovivuPart hitPart = RovivuPart::None;  ///< that it has met

    void AddKill() { UNBUILT("Blaster.AddKill"); }  ///< it has killed a zombie
};

}  // namespace QProject
