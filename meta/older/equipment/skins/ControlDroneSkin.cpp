/*
 * Fits the shared skin screen to drones, whose skins are earned by collecting parts rather than
 * bought, with progress kept in the player's data under the drone's picture name.
 */
#include "meta/older/equipment/skins/ControlDroneSkin.h"

#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"

namespace QProject {

/// A new player has none: every drone begins in its own look.
SkinData& ControlDroneSkin::Record() {
    auto& skins = User().droneSkinData;
    const std::string drone = iItemConfig->PicName();
    return skins.contains(drone) ? skins.at(drone) : skins.add(drone, SkinData(iItemConfig->IdItem()));
}

List<Shared<ISkinRecord>> ControlDroneSkin::SkinsOfItem() const {
    List<Shared<ISkinRecord>> skins;
    for (const auto& [index, skin] : Tables().configDroneSkin()->GetSkinRecords(iItemConfig->PicName()))
        skins.add(skin);
    return skins;
}

bool ControlDroneSkin::IsComplete(int skin) {
    const auto row = Tables().configDroneSkin()->GetSkinRecord(iItemConfig->PicName(), skin);
    // Skin 0 is the drone's own look and needs neither row nor parts. For the rest the parts held
    // must reach NumOfPart, so 9 of 10 isn't enough, and a skin without a row counts as
    // incomplete.
    return skin == 0 || (row && Record().GetPart(skin) >= row->NumOfPart());
}

DESCRIBE(ControlDroneSkin, ControlBaseSkin) {}

}  // namespace QProject
