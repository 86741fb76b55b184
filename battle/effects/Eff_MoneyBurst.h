#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// The bills that fly out of the armoured vehicle.
class Eff_MoneyBurst : public Component {
public:
    void Emit(int /*customSeed*/) { UNBUILT("Eff_MoneyBurst.Emit"); }  ///< one; -1: any
    void OnHumveeExplode() { UNBUILT("Eff_MoneyBurst.OnHumveeExplode"); }
};

}  // namespace QProject
