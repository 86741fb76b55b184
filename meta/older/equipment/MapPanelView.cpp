/*
 * Describes the base of the map's panels, without template fields or buttons.
 */
#include "meta/older/equipment/MapPanelView.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(MapPanelView, View) {}

}  // namespace QProject
