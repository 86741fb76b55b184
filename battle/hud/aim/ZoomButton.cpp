/*
 * Shows the zoom button only while a sniper gun is held, and passes clicks on to the HUD. frame()
 * checks this anew each time, so changing guns needs no call; no player or no gun hides it.
 */
#include "battle/hud/aim/ZoomButton.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"

namespace QProject {

void ZoomButton::Click() {
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->BtnZoom();
}

void ZoomButton::frame() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    button->setActive(player && player->gun && player->gun->IsSniperGun());
}

DESCRIBE(ZoomButton, Component) {
    FIELDS(button);
    OPERATIONS(Click);
}

}  // namespace QProject
