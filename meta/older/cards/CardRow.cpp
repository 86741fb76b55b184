/*
 * Sizes pack cards by their background and lines them up from left to right. IsSized is asked both
 * for the size and for the place of a card, with the same `sized`, so that the two agree. Show
 * replaces the cards below the parent, and Add moves `offset` on after each one.
 */
#include "meta/older/cards/CardRow.h"

#include "config/offers/ConfigRecommend.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"

namespace QProject {

bool IsSized(const RecommendPackRecord& pack, SizedByRow sized) {
    return pack.bgExt.starts_with("event_bg") ||
           (sized == SizedByRow::EventsAndSizeCal && contains(pack.bgExt, "size_cal"));
}

Vector2 SizeOfCard(const RecommendPackRecord& pack, SizedByRow sized) {
    constexpr float kNarrow = 300, kWide = 600, kHeight = 400;
    // A size from the row goes before the "bg1" test, so a "bg1" background with "size_cal" can
    // still have its own size.
    if (IsSized(pack, sized)) return {float(pack.sizeX), float(pack.sizeY)};
    return {pack.bgExt.starts_with("bg1") ? kNarrow : kWide, kHeight};
}

Handle<PackCard> MakeCard(const Handle<PackCard>& original, const Handle<SceneObject>& parent,
                          const RecommendPackRecord& pack, const Vector3& place, TradeFeature location,
                          SizedByRow sized) {
    const Handle<SceneObject> made = world().copy(Handle<SceneObject>(original->object()), parent);
    made->box()->setSize(SizeOfCard(pack, sized));
    made->setLocalPosition(place);
    const Handle<PackCard> card = made->component<PackCard>();
    card->location = location;
    return card;
}

Handle<PackCard> CardRow::Add(const RecommendPackRecord& pack) {
    const bool isSized = IsSized(pack, sized), isNarrow = pack.bgExt.starts_with("bg1");
    // With the default room and offset 0, a narrow card stands at 0, a wide one after it at 300 +
    // 150 = 450, and a sized one of width 400 at 900 + 200 - 150 = 950. The next starts from 1300.
    const int place = isSized ? pack.sizeX / 2 + room.sizedPlace : isNarrow ? 0 : room.widePlace;
    const float x = offset + float(place);
    offset += float(isSized ? pack.sizeX + room.sizedGap : isNarrow ? room.narrowStep : room.wideStep);
    const Handle<PackCard> card = MakeCard(original, parent, pack, {x, y, 0}, location, sized);
    // A wide card fills its whole step, even where the room sets another one than 600.
    if (!isSized && !isNarrow) card->object().box()->setWidth(float(room.wideStep));
    return card;
}

int CardRow::Show(const RecommendPackMng::Packs& offers, RecommendPackMng::TYPE type) {
    parent->destroyChildren();
    const auto table = RecommendPackMng::GetConfigRecommendSet(type).packs;
    int count = 0;
    for (const RecommendPackID& offer : offers) {
        // Without a table nothing is added and the answer is 0, though the former cards are gone.
        if (offer.type != type || !table) continue;
        for (const auto& pack : table->GetListConfigByType(offer.packID)) {
            Add(*pack)->InitInfo(pack, type);
            ++count;
        }
    }
    return count;
}

}  // namespace QProject
