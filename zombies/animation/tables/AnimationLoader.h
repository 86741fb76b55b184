#pragma once

#include <array>

#include "core/Game.h"
#include "zombies/animation/tables/AnimConst.h"

namespace QProject {

class AnimationMapLoader;
class AnimationStatesLoader;
class AnimationTransitionsLoader;
class AnimationVarsLoader;

/// Loads and keeps the zombies' animation tables. A set is loaded when its first zombie needs it, and dropped
/// on the way back to the map.
class AnimationLoader {
public:
    static AnimationLoader& OfSystem();  ///< the game system's, made when missing

    template <class Loader>
    using Slots = std::array<Shared<Loader>, AnimConst::ANIM_NAME_OF_GLOBAL_STATE>;  ///< by set

    Shared<AnimationVarsLoader> animVars;
    Slots<AnimationMapLoader> animMap;
    Slots<AnimationStatesLoader> animStates;
    Slots<AnimationTransitionsLoader> animTrans;

    // These load what is not there yet.
    Shared<AnimationVarsLoader> Variables();
    Shared<AnimationMapLoader> AnimationsOf(AnimGlobalState kind);
    Shared<AnimationStatesLoader> StatesOf(AnimGlobalState kind);
    Shared<AnimationTransitionsLoader> TransitionsOf(AnimGlobalState kind);

    // These read anew. "All" are the sets that are needed from the start.
    void LoadAll();
    void LoadAllVariables() { LoadVariables(); }
    void LoadAllAnimation() { ForSets(true, &AnimationLoader::LoadAnimation); }
    void LoadAllStates() { ForSets(true, &AnimationLoader::LoadStates); }
    void LoadAllTransitions() { ForSets(true, &AnimationLoader::LoadTransitions); }
    void LoadVariables();
    void LoadAnimation(AnimGlobalState kind);
    void LoadStates(AnimGlobalState kind);
    void LoadTransitions(AnimGlobalState kind);

    // "All" are the other sets.
    void UnLoadAllAnimation() { ForSets(false, &AnimationLoader::UnLoadAnimation); }
    void UnLoadAllStates() { ForSets(false, &AnimationLoader::UnLoadStates); }
    void UnLoadAllTransitions() { ForSets(false, &AnimationLoader::UnLoadTransitions); }
    void UnLoadAnimation(AnimGlobalState kind);
    void UnLoadStates(AnimGlobalState kind);
    void UnLoadTransitions(AnimGlobalState kind);
    void UnLoad();  ///< everything

private:
    void ForSets(bool isNeedLoaded, void (AnimationLoader::*work)(AnimGlobalState));
};

}  // namespace QProject
