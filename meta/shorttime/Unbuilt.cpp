// The components that show the event on the map and in battle, and that nobody has written yet.
#include "engine/object/Describe.h"
#include "meta/shorttime/EventShortTimeHiddenObject.h"
#include "meta/shorttime/EventShortTimeIconController.h"
#include "meta/shorttime/EventShortTimeInMapController.h"
#include "meta/shorttime/EventShortTimeMilestoneMini.h"
#include "meta/shorttime/EventShortTimeUIIntroduceController.h"

namespace QProject {

DESCRIBE(EventShortTimeIconController, Component) {}
DESCRIBE(EventShortTimeUIIntroduceController, Component) {
    FIELDS(Panel);
}
DESCRIBE(EventShortTimeInMapController, Component) {}
DESCRIBE(EventShortTimeHiddenObject, Component) {}
DESCRIBE(EventShortTimeMilestoneMini, Component) {}

}  // namespace QProject
