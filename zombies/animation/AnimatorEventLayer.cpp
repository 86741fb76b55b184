/*
 * Turns the authored key and name lists of a layer into maps for lookup by number.
 */
#include "zombies/animation/AnimatorEventLayer.h"

#include "engine/object/Describe.h"

namespace QProject {

void AnimatorEventLayer::MakeDictionaries() {
    const auto pairUp = [](List<int>& keys, List<std::string>& names) {
        OrderedMap<int, std::string> named;
        // Each key needs a name at the same index.
        for (int i = 0; i < keys.size(); ++i) {
            if (!named.contains(keys[i])) named.add(keys[i], names[i]);
        }
        // With the lists emptied, a second call would replace both maps with empty ones.
        keys.clear();
        names.clear();
        return named;
    };
    stateNames = pairUp(_stateKeys, _stateNames);
    transitionNames = pairUp(_transitionKeys, _transitionNames);
}

DESCRIBE(AnimatorEventLayer) {
    FIELDS(isListening, _stateKeys, _stateNames, _transitionKeys, _transitionNames);
}

DESCRIBE(AnimatorEvents, Component) {}

}  // namespace QProject
