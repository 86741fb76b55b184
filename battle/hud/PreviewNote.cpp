/*
 * Describes PreviewNote as a kind of Component, listing no fields.
 */
#include "battle/hud/PreviewNote.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(PreviewNote, Component) {}

}  // namespace QProject
