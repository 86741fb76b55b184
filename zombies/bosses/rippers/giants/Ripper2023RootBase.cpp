/*
 * Names the fields of the hand routes and of the scene component holding them.
 */
#include "zombies/bosses/rippers/giants/Ripper2023RootBase.h"

#include "engine/object/Describe.h"
#include "engine/path/Path.h"

namespace QProject {

DESCRIBE(SkillRoute) {
    FIELDS(Index, Spline0, Spline1);
}
DESCRIBE(Ripper2023RootBase, Component) {
    FIELDS(Route);
}

}  // namespace QProject
