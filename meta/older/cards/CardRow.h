#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "meta/older/cards/PackCard.h"

namespace QProject {

/// Whether the row of a pack sizes its card: for event backgrounds, and in some places for "size_cal" too.
enum class SizedByRow { Events, EventsAndSizeCal };
bool IsSized(const RecommendPackRecord& pack, SizedByRow sized);
/// As large as the background asks for: a narrow card, a wide one, or what the row says.
Vector2 SizeOfCard(const RecommendPackRecord& pack, SizedByRow sized);

/// Who makes a card fills it.
Handle<PackCard> MakeCard(const Handle<PackCard>& original, const Handle<SceneObject>& parent,
                          const RecommendPackRecord& pack, const Vector3& place, TradeFeature location,
                          SizedByRow sized = SizedByRow::Events);

/// Cards from left to right. The first narrow one stands at the start.
class CardRow {
public:
    /// Where a card stands, and how far on the next one does. One with a size of its own counts from its
    /// half.
    struct Room {
        int sizedPlace = -150, sizedGap = 0;
        int narrowStep = 300;
        int widePlace = 150, wideStep = 600;
    };

    Handle<PackCard> original;
    Handle<SceneObject> parent;
    TradeFeature location;
    SizedByRow sized = SizedByRow::EventsAndSizeCal;
    Room room = {};
    float offset = 0;
    float y = 0;

    Handle<PackCard> Add(const RecommendPackRecord& pack);
    /// The packs of those offers that are of that kind, in place of the cards that are there. Answers how
    /// many there are.
    int Show(const RecommendPackMng::Packs& offers, RecommendPackMng::TYPE type);
};

}  // namespace QProject
