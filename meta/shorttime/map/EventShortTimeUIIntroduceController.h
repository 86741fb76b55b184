#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class EventShortTimeRewardItem;

/// The card of a milestone for one form of event.
struct EventShortTimeRewardItemRef {
    int EventForm = 0;
    Handle<SceneObject> RewardItemPrefab;
};

/// Presents the event and its two greatest rewards, before the player enters the special space.
class EventShortTimeUIIntroduceController : public Component {
public:
    // Set in the template.
    Handle<SceneObject> Panel;  ///< zooms out of the event's icon
    Handle<SceneObject> Item0Container, Item1Container;
    Handle<Label> txt_Introduce;
    List<EventShortTimeRewardItemRef> PrefabRefs;

    void Init();
    void OnBackUGUI() { OnBtnCloseClick(); }

    // The buttons.
    void OnBtnExploreClick();
    void OnBtnCloseClick();
    void OnBtnShowRuleClick();

private:
    void MakeCards(int eventForm);

    int lastShowEventForm = 0;  ///< whose cards these are
    Handle<EventShortTimeRewardItem> Item0, Item1;
};

}  // namespace QProject
