#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The tower mode's screen.
class TowerInfoView {
public:
    static bool WasLeftForBattle() {
        UNBUILT("TowerInfoView.WasLeftForBattle");
        return false;
    }
    static void EquipCachedGuns() { UNBUILT("TowerInfoView.EquipCachedGuns"); }
};

}  // namespace QProject
