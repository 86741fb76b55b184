#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace QProject {

class PromoPackObject;
enum class TradeFeature : std::int32_t;
struct RecommendPackRecord;

/// Whether the row of a pack sizes its card: for event backgrounds, and in some places for "size_cal" too.
enum class SizedByRow { Events, EventsAndSizeCal };

/// A card of a pack, as large as its background asks for: a narrow one, a wide one, or what its row says.
Handle<PromoPackObject> MakeCard(const Handle<PromoPackObject>& original, const Handle<SceneObject>& parent,
                                 const RecommendPackRecord& pack, const Vector3& place, TradeFeature location,
                                 SizedByRow sized = SizedByRow::Events);

/// Cards from left to right. The first narrow one stands at the start.
class CardRow {
public:
    Handle<PromoPackObject> original;
    Handle<SceneObject> parent;
    TradeFeature location;
    SizedByRow sized = SizedByRow::EventsAndSizeCal;
    float offset = 0;
    float y = 0;

    Handle<PromoPackObject> Add(const RecommendPackRecord& pack);
};

}  // namespace QProject
