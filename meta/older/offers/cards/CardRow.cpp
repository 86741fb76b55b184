/*
 * Copies a card template for a pack and gives the copy its size, place and location. MakeCard puts
 * one card where it is told; CardRow::Add works out the place from the widths so far and then
 * calls it. Both take the size from SizeOf, so the step in the row matches the card's box.
 */
#include "meta/older/offers/cards/CardRow.h"

#include "config/offers/ConfigRecommend.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "meta/older/offers/cards/PromoPackObject.h"

namespace QProject {

namespace {

constexpr float kNarrow = 300;

Vector2 SizeOf(const RecommendPackRecord& pack, SizedByRow sized) {
    constexpr float kWide = 600, kHeight = 400;
    if (pack.bgExt.starts_with("event_bg") ||
        (sized == SizedByRow::EventsAndSizeCal && contains(pack.bgExt, "size_cal")))
        return {float(pack.sizeX), float(pack.sizeY)};
    return {pack.bgExt.starts_with("bg1") ? kNarrow : kWide, kHeight};
}

}  // namespace

Handle<PromoPackObject> MakeCard(const Handle<PromoPackObject>& original, const Handle<SceneObject>& parent,
                                 const RecommendPackRecord& pack, const Vector3& place, TradeFeature location,
                                 SizedByRow sized) {
    const Handle<SceneObject> made = world().copy(Handle<SceneObject>(original->object()), parent);
    made->box()->setSize(SizeOf(pack, sized));
    made->setLocalPosition(place);
    const Handle<PromoPackObject> card = made->component<PromoPackObject>();
    card->location = location;
    return card;
}

Handle<PromoPackObject> CardRow::Add(const RecommendPackRecord& pack) {
    const int width = int(SizeOf(pack, sized).x);
    // The place is the card's middle, shifted so that a first narrow card lands on 0. A wide one
    // after it gets 300 + 300 - 150 = 450, and the offset grows to 900.
    const float x = offset + float(width / 2) - kNarrow / 2;
    offset += float(width);
    return MakeCard(original, parent, pack, {x, y, 0}, location, sized);
}

}  // namespace QProject
