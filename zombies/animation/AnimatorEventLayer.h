#pragma once

#include "core/Game.h"
#include "engine/animation/StateHandler.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"

namespace QProject {

/// Names the states and transitions of one layer of an animator by their numbers.
struct AnimatorEventLayer {
    bool isListening = true;
    // Authored, side by side.
    List<int> _stateKeys, _transitionKeys;
    List<std::string> _stateNames, _transitionNames;

    StateInfo previousState, currentState;
    OrderedMap<int, std::string> stateNames, transitionNames;

    /// Uses up the authored lists. Of equal keys the first counts.
    void MakeDictionaries();
    // They throw for an unknown number.
    const std::string& GetStateName(int hash) const { return stateNames.at(hash); }
    const std::string& GetTransitionName(int hash) const { return transitionNames.at(hash); }
};

/// Marks an object whose animator is listened to.
class AnimatorEvents : public Component {};

}  // namespace QProject
