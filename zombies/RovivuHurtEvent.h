#pragma once

#include "core/EventManager.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// A hit has got through to a zombie, and taken hit points if there were any to take. Cards that answer hits,
/// quests and raids that count them listen to it; zombies know none of them. Travels on the bus of QSystem.
struct RovivuHurtEvent : IEvent {
    Handle<PlayerController> player;  ///< who did it
    Handle<RovivuBase> rovivu;
    double damage = 0;                   ///< behind its armour; 0: an energy shield took it
    RovivuPart part = RovivuPart::None;  ///< that a bullet met; None for everything else
    bool isShot = false;                 ///< a bullet, missile, blast or flame of a gun, or of a skin's skill
    bool fromGun = false;                ///< counts as the gun's own
    bool isKill = false;
};

}  // namespace QProject
