#pragma once

#include "engine/object/Component.h"
#include "meta/older/events/exchange/EventData.h"

namespace engine {
class Button;
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace QProject {

class EventController;
class QImage;

/// One offer of the event: a reward that can be had once, when enough items were collected.
class EventItemController : public Component {
public:
    // Set in the template.
    Handle<QImage> iconReward;
    Handle<Label> numberReward;
    Handle<Image> iconEventItem;
    Handle<Label> numberEventItem;
    Handle<ProgressBar> progressBar;
    Handle<Button> buttonChange;
    Handle<Label> buttonText;

    EventItemData data;
    Handle<EventController> eventController;

    void UpdateValue(const Handle<EventController>& owner, const EventItemData& offer,
                     const Handle<Sprite>& icon);
    void BtnChangeClick();

private:
    bool IsTaken() const;
    void ShowTaken();
};

}  // namespace QProject
