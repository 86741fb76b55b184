#include "battle/hud/gauges/PreviewNote.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(PreviewNote, Component) {}

}  // namespace QProject
