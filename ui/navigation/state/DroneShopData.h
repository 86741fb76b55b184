#pragma once

#include "core/Game.h"

namespace QProject {

struct DroneConfig;

/// The drones on sale, and the tickets for them, which nothing gives at present.
struct DroneShopData {
    List<Shared<DroneConfig>> DroneRecords;
    int NormalTickets = 0;
    int VipTickets = 0;
};

}  // namespace QProject
