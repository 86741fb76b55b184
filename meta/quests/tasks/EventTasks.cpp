/*
 * Fills the lists of event quest rows and puts the older list back at its top whenever it is
 * shown. Show places the rows that Init made, so Init has to run first: with an empty
 * listEventTaskItem the loop places nothing. Claiming changes only the look of the row.
 */
#include "meta/quests/tasks/EventTasks.h"

#include "core/system/QSystem.h"
#include "data/economy/Properties.h"
#include "engine/object/Describe.h"
#include "engine/ui/Panel.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "meta/quests/screen/TaskCell.h"

namespace QProject {

void EventTaskItem::SetToClaimed() {
    // Nothing here makes the button usable again, so a claimed row stays claimed until other code
    // resets it.
    btnClaim->interactable = false;
    lbClaim->setText("CLAIMED");
}

void EventTaskPanel::Init() {
    listEventTaskItem = TaskCell::MakeRows<EventTaskItem>(_TemplateItem, TaskGrid, "EventTask", _Count);
}

void EventTaskPanel::GOClick() {
    // The older screen may not exist, and then there is nothing to close.
    if (const Handle<QuestInfoView> screen = QuestInfoView::Instance()) screen->Hide();
}

void GuiEventTaskEvent::Show() {
    QSystem::DisableEventQuestNewFeature();
    QSystem::instance()->properties.CallQuestComplete();
    // The parent's place and the panel's clipOffset both shift what is seen, so both go back to
    // zero.
    TaskGrid->parent()->setLocalPosition({});
    if (const Handle<Panel> window = TaskGrid->componentUpwards<Panel>()) window->clipOffset = {};
    for (int i = 0; i < listEventTaskItem.size(); ++i)
        listEventTaskItem[i]->object().setLocalPosition(TaskCell::PlaceOfRow(i));
}

DESCRIBE(EventTaskItem, Component) {
    FIELDS(btnClaim, lbClaim);
}

DESCRIBE(GuiEventTaskItem, EventTaskItem) {
    OPERATIONS(OnButtonClaimRewardClick);
}

DESCRIBE(EventTaskPanel, Component) {
    FIELDS(_TemplateItem, TaskGrid, _Count);
    OPERATIONS(Init, GOClick);
}

DESCRIBE(GuiEventTaskEvent, EventTaskPanel) {
    OPERATIONS(Show);
}

}  // namespace QProject
