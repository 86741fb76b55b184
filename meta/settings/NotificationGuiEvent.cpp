/*
 * Lets the player flip three notice switches that live in the player's data, and redraws them
 * after every flip. Show keeps a copy of the three values, Back writes that copy back, and Save
 * merely closes the panel.
 */
#include "meta/settings/NotificationGuiEvent.h"

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void NotificationGuiEvent::Show() {
    object().setActive(true);
    ShowSwitches();
    // These copies are what Back restores, so Show must run before Back. Calling Show again after
    // a flip would make the flipped value the one to return to.
    isNotifyDailySave = User().isNotifyDaily;
    isNotifyDailyQuestSave = User().isNotifyDailyQuest;
    isNotifyPromoPackSave = User().isNotifyPromoPack;
}

void NotificationGuiEvent::ShowSwitches() {
    const auto show = [this](bool isOn, Label& label, Image& face) {
        label.setText(isOn ? "ON" : "OFF");
        face.color = isOn ? blue : red;
    };
    show(User().isNotifyDaily, *lbDaily, *spDaily);
    show(User().isNotifyDailyQuest, *lbDailyQuest, *spDailyQuest);
    show(User().isNotifyPromoPack, *lbPromoPack, *spPromoPack);
}

// Takes a reference into the player's data, so the change counts at once. A switch opened as on
// and clicked once is off until Back sets it on again.
void NotificationGuiEvent::Flip(bool& isOn) {
    isOn = !isOn;
    ShowSwitches();
}

void NotificationGuiEvent::NotifyDailyClick() {
    Flip(User().isNotifyDaily);
}
void NotificationGuiEvent::NotifyDailyQuestClick() {
    Flip(User().isNotifyDailyQuest);
}
void NotificationGuiEvent::NotifyPromoPackClick() {
    Flip(User().isNotifyPromoPack);
}

void NotificationGuiEvent::Back() {
    object().setActive(false);
    User().isNotifyDaily = isNotifyDailySave;
    User().isNotifyDailyQuest = isNotifyDailyQuestSave;
    User().isNotifyPromoPack = isNotifyPromoPackSave;
}

DESCRIBE(NotificationGuiEvent, Component) {
    FIELDS(lbDaily, lbDailyQuest, lbPromoPack, spDaily, spDailyQuest, spPromoPack, blue, red);
    OPERATIONS(Show, NotifyDailyClick, NotifyDailyQuestClick, NotifyPromoPackClick, Back, Save);
}

}  // namespace QProject
