#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The older panel with the player's three switches for notices. They count at once; Back undoes them.
class NotificationGuiEvent : public Component {
public:
    // Set in the template.
    Handle<Label> lbDaily, lbDailyQuest, lbPromoPack;
    Handle<Image> spDaily, spDailyQuest, spPromoPack;
    Color blue, red;  ///< on and off

    void Show();
    void NotifyDailyClick();
    void NotifyDailyQuestClick();
    void NotifyPromoPackClick();
    void Back();
    void Save() { object().setActive(false); }

private:
    void Flip(bool& isOn);
    void ShowSwitches();

    // As the panel found them.
    bool isNotifyDailySave = false, isNotifyDailyQuestSave = false, isNotifyPromoPackSave = false;
};

}  // namespace QProject
