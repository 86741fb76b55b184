/*
 * Makes the notice's label and closing operation known to its template.
 */
#include "meta/quests/NoticeControl.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

DESCRIBE(NoticeControl, Component) {
    FIELDS(infolb);
    OPERATIONS(OnCloseClick);
}

}  // namespace QProject
