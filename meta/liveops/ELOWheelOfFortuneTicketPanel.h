#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct EventLiveOpsWheelOfFortuneData;

/// The tickets that the player has for the wheel of fortune, with a button to buy more.
class ELOWheelOfFortuneTicketPanel : public Component {
public:
    Handle<Label> txtRemainTicket;  ///< set in the template

    void OnButtonBuy();

    void enabled() override;
    void frame() override;

private:
    Shared<EventLiveOpsWheelOfFortuneData> data;
    int shownTickets = -1;
};

/// Shows something only while the wheel of fortune is on the screen and holds rewards.
class EventWheelOfFortuneOnly : public Component {
public:
    Handle<SceneObject> Dummy;  ///< set in the template

    void frame() override;
};

}  // namespace QProject
