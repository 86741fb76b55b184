/*
 * Builds ten stars from two templates and shows which of them a gun's level has reached. Init has
 * to run before RefreshAtLevel, because it fills the lists of stars and slots that the refresh
 * walks through. It can run only once, as it destroys the templates at its end.
 */
#include "meta/weapons/StarDisplayCtrl.h"

#include <algorithm>
#include <string>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "meta/weapons/TechSlotDisplay.h"

namespace QProject {

void StarDisplayItemCtrl::Init(int level) {
    _level = level;
    _levelText->setText(std::to_string(level));
    object().setActive(true);
}

void StarDisplayItemCtrl::RefreshAtLevel(int level) {
    // A star lights up at its own level: at level 4, stars 1 to 4 glow and star 5 is covered.
    _cover->setActive(level < _level);
    _effect->setActive(level >= _level);
}

void StarDisplayCtrl::Init() {
    constexpr int kStars = 10, kEachSpecial = 3;
    for (int i = 0; i < kStars; ++i) {
        const int level = i + 1;
        // Indexes 0, 3, 6 and 9 are special, which are levels 1, 4, 7 and 10.
        const bool isSpecial = i % kEachSpecial == 0;
        const Handle<SceneObject> star = world().copy(isSpecial ? specialStar : normalStar, _starRoot);
        _stars.add(star->component<StarDisplayItemCtrl>());
        _stars.last()->Init(level);
        const Handle<SceneObject> place = isSpecial ? star->find("Star/techslot") : nullptr;
        if (!place) continue;
        if (std::ranges::count(TechSlotDisplay::STARS_PROMOTE_HAVE_SLOT, level) == 0) {
            // A special star whose level isn't in the list loses its slot.
            destroy(place);
            continue;
        }
        _slots.add(place->component<TechSlotDisplay>());
        // The size is read after the add, so slots are numbered from 1.
        _slots.last()->Init(_slots.size(), level);
    }
    destroy(normalStar);
    destroy(specialStar);
}

void StarDisplayCtrl::RefreshAtLevel(int gunId, int level) {
    for (const Handle<StarDisplayItemCtrl>& star : _stars) star->RefreshAtLevel(level);
    for (const Handle<TechSlotDisplay>& slot : _slots) slot->Refresh(gunId, level);
}

DESCRIBE(StarDisplayItemCtrl, Component) {
    FIELDS(_levelText, _cover, _effect);
}
DESCRIBE(StarDisplayCtrl, Component) {
    FIELDS(_starRoot, normalStar, specialStar);
}

}  // namespace QProject
