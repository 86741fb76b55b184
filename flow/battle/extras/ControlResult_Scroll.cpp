/*
 * Lets a progress bar scroll the list of results, and shows that bar only when more items are
 * active than ItemShowMax.
 */
#include "flow/battle/extras/ControlResult_Scroll.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Bar.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/ControlResult.h"

namespace QProject {

void ControlResult_Scroll::ShowIfNeeded() {
    int shown = 0;
    for (const Handle<SceneObject>& item : ItemList->component<ScrollView>()->content->object().children())
        shown += item->isActiveSelf();
    // With ItemShowMax at 4, four active items hide the bar and five show it.
    object().setActive(shown > ItemShowMax);
}

void ControlResult_Scroll::started() {
    scrollBarH = object().component<ProgressBar>();
    // Earlier bindings and listeners go first, so that the bar's changes reach this list alone.
    scrollBarH->changed.bound.clear();
    scrollBarH->changed.removeAll();
    scrollBarH->changed.add([bar = scrollBarH, list = ItemList->component<ScrollView>()](float) {
        if (list) list->setHorizontalPosition(bar->share());
    });
}

DESCRIBE(ControlResult_Scroll, Component) {
    FIELDS(ItemList, ItemShowMax, result, TotalResult, scrollBarSign);
}
DESCRIBE(ControlResultChallengeMode, Component) {}
DESCRIBE(ShowAdAtLose, Component) {}

}  // namespace QProject
