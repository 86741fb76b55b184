#pragma once

// What one machine sees of the shared tables, and the little that is its own. Making a view loads its table.

#include "zombies/animation/tables/TableLoaders.h"

namespace QProject {

/// One zombie's variables, and where its machine stands.
class AnimationVars : public AnimationValues {
public:
    int prevStateID = -1, curStateID = -1;
    float curStateTime = 0;  ///< length of the state's clip, in seconds
    float curDeltaTime = 0;  ///< of which so much has been played

    // Reading a name that is not there throws; setting it adds it.
    bool GetBool(std::string_view name) const { return boolVar.at(name); }
    int GetInteger(std::string_view name) const { return intVar.at(name); }
    float GetFloat(std::string_view name) const { return floatVar.at(name); }
    void SetBool(std::string_view name, bool value) { Set(boolVar, name, value); }
    void SetInteger(std::string_view name, int value) { Set(intVar, name, value); }
    void SetFloat(std::string_view name, float value) { Set(floatVar, name, value); }
    bool ContainsVariable(std::string_view name) const;
    void Reset();  ///< the values stay

private:
    template <class Type>
    static void Set(OrderedMap<std::string, Type>& map, std::string_view name, Type value) {
        Type* const present = map.find(name);
        (present ? *present : map.add(std::string(name), value)) = value;
    }
};

/// The clips of a set.
class AnimationMap {
public:
    explicit AnimationMap(AnimGlobalState kind);

    AnimGlobalState globalSateIdx;
    Shared<AnimationMapLoader> loaded;

    float GetClipTime(int animID) const { return loaded->GetClipTime(animID); }
    int count() const { return loaded->count(); }
};

/// The states of a set.
class AnimationStates {
public:
    explicit AnimationStates(const AnimationMap& clips);

    AnimGlobalState globalSateIdx;
    Shared<AnimationStatesLoader> loaded;

    float GetStateTime(int stateID) const { return clips_.GetClipTime(loaded->AnimOf(stateID)); }
    int GetStateType(AnimationStateType type) const;  ///< the lowest state to begin with, or -1
    List<int> GetListStateType(AnimationStateType type) const { return loaded->GetListStateType(type); }
    int count() const { return loaded->count(); }

private:
    AnimationMap clips_;
};

/// The transitions of a set, and those of them that may leave one zombie's state.
class AnimationTransitions {
public:
    explicit AnimationTransitions(AnimGlobalState kind);

    AnimGlobalState globalSateIdx;
    Shared<AnimationTransitionsLoader> loaded;
    List<int> curListTransID;
    int localCurStateID = -1;  ///< which that list is for
    bool curTransHasExitCondition = false;
    float curTransFadeLength = 0;

    void UpdateCurTransition(int stateID);
    List<int> GetListTransitionOfState(int stateID) const;  ///< those from any state first, in table order
    OrderedMap<int, AnimationTransitionData> GetDictionaryTransitionOfState(int stateID) const;
    bool isEligibleTrans(int transID, const AnimationVars* variables) const;
    int TransEligibleOfCurState(int stateID, const AnimationVars* variables);  ///< the first, or -1
    bool NeedCheckExitTime() const { return curTransHasExitCondition; }
    float CurFadeLength() const { return curTransFadeLength; }
    int count() const { return loaded->count(); }

private:
    void AddTransitionsOf(int stateID, List<int>& ids) const;
};

}  // namespace QProject
