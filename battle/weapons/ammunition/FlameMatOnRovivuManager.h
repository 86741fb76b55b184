#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// How burning zombies look.
class FlameMatOnRovivuManager {
public:
    void Update() { UNBUILT("FlameMatOnRovivuManager.Update"); }
    void OnBattleEnd() { UNBUILT("FlameMatOnRovivuManager.OnBattleEnd"); }
};

}  // namespace QProject
