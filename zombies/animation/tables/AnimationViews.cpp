/*
 * Gives each machine its own view of the shared tables: a view asks the system's loader for its
 * set, which loads it if needed. AnimationTransitions also keeps the list of transitions for one
 * state and picks the first whose conditions hold.
 */
#include "zombies/animation/tables/AnimationViews.h"

#include "zombies/animation/tables/AnimationLoader.h"

namespace QProject {

bool AnimationVars::ContainsVariable(std::string_view name) const {
    return boolVar.contains(name) || intVar.contains(name) || floatVar.contains(name);
}

void AnimationVars::Reset() {
    prevStateID = curStateID = -1;
    curStateTime = curDeltaTime = 0;
}

AnimationMap::AnimationMap(AnimGlobalState kind)
    : globalSateIdx(kind), loaded(AnimationLoader::OfSystem().AnimationsOf(kind)) {}

// loaded is filled by means of globalSateIdx, so that member has to be declared before it.
AnimationStates::AnimationStates(const AnimationMap& clips)
    : globalSateIdx(clips.globalSateIdx),
      loaded(AnimationLoader::OfSystem().StatesOf(globalSateIdx)),
      clips_(clips) {}

int AnimationStates::GetStateType(AnimationStateType type) const {
    // These two give -1 even if the set has such states.
    if (type == AnimationStateType::Dead || type == AnimationStateType::ChangeState) return -1;
    const List<int> ids = GetListStateType(type);
    return ids.empty() ? -1 : ids.first();
}

AnimationTransitions::AnimationTransitions(AnimGlobalState kind)
    : globalSateIdx(kind), loaded(AnimationLoader::OfSystem().TransitionsOf(kind)) {}

void AnimationTransitions::UpdateCurTransition(int stateID) {
    // The list is rebuilt only for a new state, so asking in every frame is cheap; a negative id
    // keeps the old list.
    if (stateID < 0 || stateID == localCurStateID) return;
    localCurStateID = stateID;
    curTransHasExitCondition = false;
    curTransFadeLength = 0;
    curListTransID.clear();
    AddTransitionsOf(stateID, curListTransID);
}

List<int> AnimationTransitions::GetListTransitionOfState(int stateID) const {
    List<int> ids;
    if (stateID >= 0) AddTransitionsOf(stateID, ids);
    return ids;
}

void AnimationTransitions::AddTransitionsOf(int stateID, List<int>& ids) const {
    // Transitions from any state stand first and so win: with 7 here and 2 and 5 from the state
    // itself, 7 is taken before 5 if both hold.
    ids.addRange(loaded->listAnyStateTransID);
    for (const AnimationTransitionData& transition : loaded->transData) {
        if (transition.sourceStateID == stateID) ids.add(transition.id);
    }
}

OrderedMap<int, AnimationTransitionData> AnimationTransitions::GetDictionaryTransitionOfState(
    int stateID) const {
    OrderedMap<int, AnimationTransitionData> transitions;
    // A transition's id must also be its index in transData.
    for (const int id : GetListTransitionOfState(stateID)) transitions.set(id, loaded->transData[id]);
    return transitions;
}

bool AnimationTransitions::isEligibleTrans(int transID, const AnimationVars* variables) const {
    // A transition with no entry in transCon is never eligible.
    const AnimationConditions* const conditions = loaded->transCon.find(transID);
    return conditions && conditions->isEligible(variables);
}

int AnimationTransitions::TransEligibleOfCurState(int stateID, const AnimationVars* variables) {
    UpdateCurTransition(stateID);
    const int* const found = curListTransID.find([&](int id) { return isEligibleTrans(id, variables); });
    return found ? *found : -1;
}

}  // namespace QProject
