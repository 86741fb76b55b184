#pragma once

#include "core/Game.h"
#include "data/quests/EventQuestRecords.h"
#include "engine/object/Component.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace QProject {

// The lists of event quests on both quest screens. No event has quests any more, so their rows stay hidden.

/// A row of the newer screen.
class EventTaskItem : public Component {
public:
    Handle<Button> btnClaim;  ///< set in the template, as is its label
    Handle<Label> lbClaim;
    Shared<EventQuestData> data;

    void SetToClaimed();
};

/// A row of the older screen.
class GuiEventTaskItem : public EventTaskItem {
public:
    void OnButtonClaimRewardClick() { SetToClaimed(); }  ///< pays nothing
};

/// The list of the newer screen.
class EventTaskPanel : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _TemplateItem, TaskGrid;
    int _Count = 0;  ///< rows

    List<Handle<EventTaskItem>> listEventTaskItem;

    void Init();
    void GOClick();  ///< closes the older quest screen
    /// The first is listed before the second.
    static bool CompareEventQuestData(const Shared<EventQuestData>& a, const Shared<EventQuestData>& b) {
        return IsListedBefore(a, b);
    }
};

/// The list of the older screen, which lies in a clipping panel.
class GuiEventTaskEvent : public EventTaskPanel {
public:
    void Show();  ///< from its top
};

}  // namespace QProject
