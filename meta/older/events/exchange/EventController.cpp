/*
 * Lets the player collect the item of an exchange event and shows what it can be exchanged for.
 * DropEventItem rolls for an item and saves the new count in the player's data; the screen reads
 * the same counts. ShowMe takes the event, if one is passed, and ShowEvent then counts the items
 * and fills the rows. The icon is set separately through SetIconEvent, which fills the rows again.
 */
#include "meta/older/events/exchange/EventController.h"

#include <algorithm>

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/events/exchange/EventDialog.h"
#include "meta/older/events/exchange/EventItemController.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

void EventItemDropController::Init(const Handle<Texture>& texture) {
    particle->ownMaterial()->set("_MainTex", texture);
}

// --- Items ------------------------------------------------------------------------------------------------

bool EventController::DropEventItem() {
    // Ends without an item if the event isn't active, if the time for drops is over, or if the
    // roll is above the rate. With a rate of 30, a roll of 12.5 gives an item and one of 45
    // doesn't.
    constexpr float kPercent = 100;
    if (!isActive() || ServerConfigManager::Now() > eventData->endDateItemDropping) return false;
    if (sharedRandom().range(0.f, kPercent) > eventData->droppingRate) return false;
    const std::string& item = eventData->currentIdEventItem;
    User().eventItems.set(item, User().eventItems.get(item) + 1);
    SaveItems();
    return true;
}

void EventController::SaveItems() {
    // The counts of all items go into one string under one key, so each save replaces the whole
    // set.
    PlayerPrefs::SetString("eventItems", GetDataAsString(User().eventItems));
}

void EventController::SetIconEvent(const Handle<Sprite>& sprite) {
    iconEventSprite = sprite;
    iconItem->setSprite(sprite);
    // The rows get the sprite passed to them, so they must be filled again to show the new one.
    UpdateRequireList();
}

std::string EventController::IconEventSpriteName() const {
    return iconEventSprite ? iconEventSprite->name() : "";
}
Handle<Texture> EventController::IconEventTex() const {
    return iconEventSprite ? iconEventSprite->texture : nullptr;
}
Handle<SpriteAtlas> EventController::IconEventAtlas() {
    return BundleUtil::uiAtlasEventCDN();
}

// --- The screen -------------------------------------------------------------------------------------------

void EventController::ShowMe(const Parameters& parameters) {
    // Without the parameter the event that was set earlier stays.
    if (const auto* data = Wrenkit::UI::ParameterAs<Shared<EventData>>(parameters, 0)) SetData(*data);
    ShowEvent();
}

void EventController::ShowEvent() {
    eventDialog->object().setActive(false);
    // An event that isn't active leaves before the map is covered and before eventData is read.
    if (!isActive()) return;
    cover.Take();
    CountItems();
    // All rows are hidden first, so those beyond the list of requirements don't keep showing an
    // earlier event.
    for (const auto& row : listEventItems) row->object().setActive(false);
    UpdateRequireList();
}

/// An item that is new to the player has all its offers open.
void EventController::CountItems() {
    OrderedMap<std::string, int>& items = User().eventItems;
    const std::string& item = eventData->currentIdEventItem;
    // A number other than 0 in this field replaces the stored count.
    if (numberEventItemCollected != 0) items.set(item, numberEventItemCollected);
    if (!items.contains(item)) {
        items.set(item, 0);
        // Each offer has its own entry, named by the item and a letter: an item "egg" with three
        // offers gets "eggA", "eggB" and "eggC", all at 0.
        for (int i = 0; i < eventData->requireList.size(); ++i) items.set(item + char('A' + i), 0);
    }
    numberItemsCollected->setText(std::to_string(items.get(item)));
}

void EventController::UpdateRequireList() {
    // The icon can be set before there is an event, and then there is nothing to fill in yet.
    if (!eventData) return;
    // Neither list may be overrun: 5 requirements and 3 rows fill 3 rows, while 2 requirements
    // leave the third row untouched.
    const int shown = std::min(eventData->requireList.size(), listEventItems.size());
    for (int i = 0; i < shown; ++i)
        listEventItems[i]->UpdateValue(this, eventData->requireList[i], iconEventSprite);
}

void EventController::frame() {
    if (!isActive()) return;
    const Span left = eventData->endDateItemDropping - ServerConfigManager::Now();
    // After the end the difference is negative, so it is held at 0 and the clock doesn't run below
    // zero.
    dropItemIn->setText(QUtil::TimeToString(std::max<std::int64_t>(left.ticks(), 0)));
}

void EventController::HideMe() {
    cover.GiveBack();
}

void EventController::HideEvent() {
    GuiManager::Hide(OlderController<EventExchangeController>());
}

DESCRIBE(EventItemDropController, Component) {
    FIELDS(particle);
}
DESCRIBE(EventController, Component) {
    FIELDS(listEventItems, iconItem, numberItemsCollected, eventDialog, dropItemIn, numberEventItemCollected);
    OPERATIONS(HideEvent);
}
DESCRIBE(EventExchangeController, GuiController) {}

}  // namespace QProject
