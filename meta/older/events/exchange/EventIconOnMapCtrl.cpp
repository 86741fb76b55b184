/*
 * Counts down on the map to the end of an event's trades, and switches the event off when that
 * time has passed.
 */
#include "meta/older/events/exchange/EventIconOnMapCtrl.h"

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

void EventIconOnMapCtrl::SetSpriteIcon(const Handle<Sprite>& sprite) {
    spriteRenderer->setSprite(sprite);
}

void EventIconOnMapCtrl::frame() {
    if (!eventData || !eventData->isActive) return;
    const Span left = eventData->endDateExchangingItem - ServerConfigManager::Now();
    labTime->setText(QUtil::TimeToString(left.ticks()));
    if (left.ticks() >= 0) return;
    // The data is shared, so other holders see the event end too, and frame returns early from now
    // on.
    eventData->isActive = false;
    object().setActiveOfAll(false);
}

DESCRIBE(EventIconOnMapCtrl, Component) {
    FIELDS(spriteRenderer, labTime);
}

}  // namespace QProject
