/*
 * Keeps a row of boosters in order and fits its width to the number shown. Each frame compares
 * which boosters are active with the last arrangement, and the row is laid out again only after a
 * change.
 */
#include "flow/battle/BoosterGroup.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "flow/battle/BuffDependedUI.h"

namespace QProject {

void BoosterGroup::frame() {
    std::vector<bool> now;
    for (const Handle<BuffDependedUI>& booster : displayedBoosters) now.push_back(booster->IsActive());
    if (std::exchange(shown, now) != now) Arrange();
}

void BoosterGroup::Arrange() {
    constexpr int kFirst = 0, kLast = 2;
    for (const Handle<BuffDependedUI>& booster : displayedBoosters)
        booster->object().setSiblingIndex(booster->IsActive() ? kFirst : kLast);
    const auto count = std::ranges::count(shown, true);
    if (placeTaken) placeTaken->setActive(count == 0);
    if (!sizeFilter) return;
    constexpr float kForOne = 7.5f, kForThree = -10;  // inwards on each side
    // One booster moves both edges 7.5 inwards, so the row is 15 narrower than with two; three
    // make it 20 wider.
    const float inset = count == 1 ? kForOne : count == 3 ? kForThree : 0;
    Box& box = *object().box();
    box.setLowerLeftOffset({inset, box.lowerLeftOffset().y});
    box.setUpperRightOffset({-inset, box.upperRightOffset().y});
}

DESCRIBE(BoosterGroup, Component) {
    FIELDS(displayedBoosters, sizeFilter, placeTaken);
}

}  // namespace QProject
