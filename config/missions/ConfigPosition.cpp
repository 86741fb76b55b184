/*
 * Ties the places of the world map to their table columns and registers the table; empty highlight
 * positions and special mission positions read as 0.
 */
#include "config/missions/ConfigPosition.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(PositionConfig) {
    FIELDS(idPosition, Pos, type, idScene, nameIDAtPos, picAtPos, highlight, highlightPosX, highlightPosY,
           specialMissionPosY);
    whenEmpty("0", {"highlightPosX", "highlightPosY", "specialMissionPosY"});
}
static const RegisterTable<ConfigPosition> kConfigPosition("ConfigPosition");

}  // namespace QProject
