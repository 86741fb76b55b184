/*
 * Hands out places for racers within the step's area and lowers the step once it is passed.
 * InitRandomPos has to come first: it draws the places and sorts them from high to low, and
 * RandomPosInRange takes them from the front, falling back to a fresh draw when none is left.
 * Passed positions are reckoned from the place stored in created(), so repeated calls don't add
 * up.
 */
#include "meta/passes/competition/screens/UltimateStreakStepItem.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"

namespace QProject {

void UltimateStreakStepItem::created() {
    _range->setActive(false);
    startPos = object().localPosition();
}

Vector3 UltimateStreakStepItem::AnyPlace() const {
    constexpr float kRadius = 50;
    // At a scale of 2 by 0.5, places lie up to 100 to the side and 25 up or down.
    const Vector2 point = sharedRandom().insideUnitCircle() * kRadius;
    const Vector3 area = _range->localScale();
    return {point.x * area.x, point.y * area.y, 0};
}

void UltimateStreakStepItem::InitRandomPos(int amount) {
    sortedRandomPos.clear();
    for (int i = 0; i < amount; ++i) sortedRandomPos.add(AnyPlace());
    sortedRandomPos.sort([](const Vector3& a, const Vector3& b) { return a.y > b.y; });
}

Vector3 UltimateStreakStepItem::RandomPosInRange() {
    if (sortedRandomPos.empty()) return AnyPlace();
    const Vector3 place = sortedRandomPos.first();
    sortedRandomPos.removeAt(0);
    return place;
}

float UltimateStreakStepItem::GetLocalScale() const {
    return _range->localScale().y;
}

Vector3 UltimateStreakStepItem::PassedPos() const {
    return startPos - Vector3{0, SHINE_LENGTH * GetLocalScale(), 0};
}

void UltimateStreakStepItem::SetStepPass() {
    object().setLocalPosition(PassedPos());
}

void UltimateStreakStepItem::DoShineAnim() {
    tweenLocalPosition(object(), PassedPos(), SHINE_TIME).ease(Easing::InOutCubic);
}

void UltimateStreakStepItem::ResetState() {
    object().setLocalPosition(startPos);
}

DESCRIBE(UltimateStreakStepItem, Component) {
    FIELDS(_range);
}

}  // namespace QProject
