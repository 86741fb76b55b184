#pragma once

#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"
#include "meta/older/events/exchange/EventData.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
class Sprite;
class SpriteAtlas;
class Texture;
}  // namespace engine

namespace QProject {

class EventDialog;
class EventItemController;

/// An item that a zombie drops in battle.
class EventItemDropController : public Component {
public:
    Handle<ParticleSystem> particle;  ///< set in the template
    void Init(const Handle<Texture>& texture);
};

/// An event whose items drop in battles and can be traded here.
class EventController : public Component {
public:
    // Set in the template.
    List<Handle<EventItemController>> listEventItems;
    Handle<Image> iconItem;
    Handle<Label> numberItemsCollected;
    Handle<EventDialog> eventDialog;
    Handle<Label> dropItemIn;  ///< how long items still drop

    Shared<EventData> eventData;
    int numberEventItemCollected = 0;  ///< not 0: as many as the player shall have

    void SetData(const Shared<EventData>& data) { eventData = data; }
    bool isActive() const { return eventData && eventData->isActive; }
    void SetIconEvent(const Handle<Sprite>& sprite);
    Handle<Sprite> IconEventSprite() const { return iconEventSprite; }
    std::string IconEventSpriteName() const;
    Handle<Texture> IconEventTex() const;
    static Handle<SpriteAtlas> IconEventAtlas();

    /// A zombie has died: true when it leaves an item, which the player then has.
    bool DropEventItem();

    void ShowMe(const Parameters& parameters);
    void HideMe();
    void ShowEvent();
    void HideEvent();
    void UpdateRequireList();
    static void SaveItems();  ///< what was collected and taken

    void frame() override;

private:
    void CountItems();

    Handle<Sprite> iconEventSprite;
    MapCover cover{SubMapState::MAP_STATE_EVENT};
};

/// Shown with the event's data.
class EventExchangeController : public OlderDialogController<EventController> {
public:
    EventExchangeController() : OlderDialogController("Older/Events/EventExchange") {}
};

}  // namespace QProject
