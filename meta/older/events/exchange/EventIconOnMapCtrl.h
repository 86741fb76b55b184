#pragma once

#include "engine/object/Component.h"
#include "meta/older/events/exchange/EventData.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

/// The sign of an event on the map. It counts down to the end of the trades, and leaves with it.
class EventIconOnMapCtrl : public Component {
public:
    // Set in the template.
    Handle<Image> spriteRenderer;
    Handle<Label> labTime;

    Shared<EventData> eventData;

    void SetSpriteIcon(const Handle<Sprite>& sprite);

    void frame() override;
};
using EventIconOnMapController = EventIconOnMapCtrl;

}  // namespace QProject
