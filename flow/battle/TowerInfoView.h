#pragma once

#include "data/PlayerPrefs.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The tower mode's screen.
class TowerInfoView {
public:
    /// How often the screen was opened since the last battle of its mode; -1: there was none.
    static int& stackPopup() { return engine::sessionState<Openings>().count; }

    /// The battle of the stage that is played or comes next.
    static int CurTower() { return PlayerPrefs::GetInt("current_tower", 1); }
    static void SetCurTower(int floor) { PlayerPrefs::SetInt("current_tower", floor < 1 ? 1 : floor); }
    static void FinishFloor() { SetCurTower(CurTower() + 1); }
    static bool WasLeftForBattle() {
        UNBUILT("TowerInfoView.WasLeftForBattle");
        return false;
    }
    static void EquipCachedGuns() { UNBUILT("TowerInfoView.EquipCachedGuns"); }

private:
    struct Openings {
        int count = -1;
    };
};

}  // namespace QProject
