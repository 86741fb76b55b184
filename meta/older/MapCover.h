#pragma once

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

/// The map's note of the older screen that covers it. A screen that opens over another one leaves the note
/// alone, unless that other one is its own ground.
class MapCover {
public:
    explicit MapCover(SubMapState own, SubMapState ground = SubMapState::MAP_STATE_NONE)
        : own(own), ground(ground) {}

    void Take() {
        const SubMapState now = QSystem::instance()->subMapState();
        if (now != SubMapState::MAP_STATE_NONE && now != ground) return;
        before = now;
        QSystem::instance()->SetSubMapState(own);
    }
    /// When the screen closes; that click is not for the map.
    void GiveBack() {
        if (QSystem::instance()->subMapState() == own) QSystem::instance()->SetSubMapState(before);
        GuiManager::HideHide();
    }

private:
    SubMapState own, ground;
    SubMapState before = SubMapState::MAP_STATE_NONE;
};

}  // namespace QProject
