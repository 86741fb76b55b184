/*
 * Registers the map icon tables and answers two questions by scanning the icons in table order.
 */
#include "config/map/ConfigIconOnMapUI.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(IconOnMapUIConfig) {
    FIELDS(iconID, funcAction, type, iconName, missionUnlock);
}
DESCRIBE(DefaultIconConfig) {
    FIELDS(id, iconID, nameMapID, idPosition);
}
// The registered name differs from ConfigPointOnMap, which the constructor passes on.
static const RegisterTable<ConfigIconOnMapUI> kConfigIconOnMapUI("ConfigIconOnMapUI");
static const RegisterTable<ConfigDefaultIcon> kConfigDefaultIcon("ConfigDefaultIcon");

int ConfigIconOnMapUI::GetRandomID(std::string_view type) const {
    // Nothing is drawn: the same kind always gives its first row.
    const Shared<Row> icon = FirstWith(&Row::type, type);
    return icon ? icon->iconID : 0;
}

int ConfigIconOnMapUI::GetMissionUnlockByFunctionName(std::string_view funcName) const {
    const Shared<Row> icon = FirstWith(&Row::funcAction, funcName);
    return icon ? icon->missionUnlock : -1;
}

}  // namespace QProject
