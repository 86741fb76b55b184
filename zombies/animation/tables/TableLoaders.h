#pragma once

// The four animation tables in the form that the machines use. All zombies of a set share them.

#include "core/Game.h"
#include "engine/animation/AnimationClip.h"
#include "zombies/animation/tables/AnimConst.h"
#include "zombies/animation/tables/AnimationConditions.h"

namespace QProject {

class AnimationLoader;

/// A clip of a set.
struct AnimationMapData {
    int id = 0;
    std::string name;
    Handle<AnimationClip> clip;  ///< the set's own copy; may be missing
    WrapMode wrapMode = WrapMode::Default;
    int layer = 0;
    int eventCount = 0;  ///< events added to the clip so far
};

/// Holds the clips of one set.
class AnimationMapLoader {
public:
    explicit AnimationMapLoader(AnimGlobalState kind) : globalSateIdx(kind) {}

    AnimGlobalState globalSateIdx;
    List<AnimationMapData> animData;  ///< by id
    Handle<AnimationClip> clip;       ///< loaded last

    void LoadAllAnimationInFile(const std::string& path);
    Handle<AnimationClip> LoadAnim(const std::string& path);  ///< a copy, or none
    float GetClipTime(int animID) const;                      ///< seconds; 0 without a clip
    void UnLoad();
    int count() const { return animData.size(); }
};

/// What a state means to the machine: which events its clip gets, and which appearance begins with it.
enum class AnimationStateType : std::int32_t {
    None = 0,
    Move = 1,
    Attack = 2,
    Throw = 3,
    BeHit = 4,
    Dead = 5,
    AppearClimbUp = 6,
    AppearCreepOut = 7,
    AppearFallDown = 8,
    AppearJumpLeft = 9,
    AppearJumpRight = 10,
    ChangeState = 11,
    PowHit = 12,
    AppearJumpWindow1 = 13,
    AppearJumpWindow2 = 14,
    AppearJumpWindow3 = 15,
    AppearJumpWindow4 = 16,
    Jump = 17,
    Angry = 18,
    AppearJumpTube = 19,
    AppearJumpContainer = 20,
    AppearJumpLancan = 21,
    Idle = 22,
    AppearJumpUp = 23
};

struct AnimationStateData {
    int id = 0;
    std::string name;
    int animID = 0;
    AnimationStateType type = AnimationStateType::None;
    float speed = 1;         ///< of a move: the "Speed" at which its clip plays as it was made
    List<float> eventInfos;  ///< shares of the clip's length

    void ReadType(std::string_view cell);  ///< "Attack|0.3|0.7"
};

/// Holds the states of one set.
class AnimationStatesLoader {
public:
    explicit AnimationStatesLoader(AnimGlobalState kind) : globalSateIdx(kind) {}

    AnimGlobalState globalSateIdx;
    List<AnimationStateData> stateData;  ///< by id
    List<int> stateMoveType, stateAttackType, stateThrowType, stateBehitType, stateDeadType, statePowHitType;
    int defaultState = -1;

    void LoadAllState(const std::string& path);
    List<int> GetListStateType(AnimationStateType type) const;  ///< ids, ascending
    List<int> GenListStateType(AnimationStateType type) const;
    int AnimOf(int stateID) const;  ///< -1 when that is no state
    void UnLoad() { *this = AnimationStatesLoader(globalSateIdx); }
    int count() const { return stateData.size(); }
};

enum class AnimPlayMode : std::int32_t { CrossFade = 0, Blend = 1, Play = 2 };

struct AnimationTransitionData {
    int id = 0;
    int sourceStateID = 0, destStateID = 0;
    std::string condition;
    AnimPlayMode playMode = AnimPlayMode::CrossFade;
    float fadeLength = 0;  ///< seconds
};

/// Holds the transitions of one set. Their exit times come from the set's states and clips.
class AnimationTransitionsLoader {
public:
    AnimationTransitionsLoader(AnimGlobalState kind, AnimationLoader& loader)
        : globalSateIdx(kind), loader_(&loader) {}

    AnimGlobalState globalSateIdx;
    List<AnimationTransitionData> transData;  ///< by id
    OrderedMap<int, AnimationConditions> transCon;
    List<int> listAnyStateTransID;

    void LoadAllTransition(const std::string& path);
    void ParseCondition();  ///< a transition whose condition can't be read is logged and never taken
    void InitListAnyStateTransID();
    float GetStateTime(int stateID) const;
    float GetClipTime(int animID) const;
    void UnLoad() { *this = AnimationTransitionsLoader(globalSateIdx, *loader_); }
    int count() const { return transData.size(); }

private:
    AnimationLoader* loader_;  ///< holds this one
};

/// Variables by name, one map for each type.
struct AnimationValues {
    OrderedMap<std::string, bool> boolVar;
    OrderedMap<std::string, int> intVar;
    OrderedMap<std::string, float> floatVar;

    int count() const { return boolVar.size() + intVar.size() + floatVar.size(); }
};

/// Holds the variables with the values that every machine starts with.
class AnimationVarsLoader : public AnimationValues {
public:
    void LoadVariable(const std::string& path);
    void UnLoad() { *this = {}; }
};

}  // namespace QProject
