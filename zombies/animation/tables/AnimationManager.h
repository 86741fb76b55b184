#pragma once

#include <memory>
#include <optional>

#include "engine/base/Event.h"
#include "zombies/RovivuTypes.h"
#include "zombies/animation/tables/AnimationInfo.h"
#include "zombies/animation/tables/AnimationViews.h"

namespace engine {
class ClipPlayer;
class ClipState;
class SceneObject;
}  // namespace engine

namespace QProject {

/// Animates one zombie by the tables of its set: plays the clip of the present state on the zombie's clip
/// player, and takes the first transition whose conditions hold. It is steered only through its variables.
///
/// Transitions are tested in the frame after a variable was set, and near the end of the state's clip.
class AnimationManager : public std::enable_shared_from_this<AnimationManager> {
public:
    using StateChangeHandler = Event<const AnimationInfo&, const AnimationInfo&>;  ///< previous, current

    AnimationManager(AnimGlobalState kind, const Handle<SceneObject>& object);

    StateChangeHandler OnStateChanged;  ///< a handler may replace this very machine
    AnimGlobalState globalSate;
    Handle<SceneObject> owner;
    Handle<ClipPlayer> animation;
    AnimationVars animVars;
    // Gone once the machine is deactivated.
    std::optional<AnimationMap> animMap;
    std::optional<AnimationStates> animStates;
    std::optional<AnimationTransitions> animTrans;
    bool isNeedUpdateAnimation = true;  ///< the next Update tests the transitions
    bool isSetDefaultState = false;     ///< the first state has been started
    float curMoveSpeed = 1;             ///< "Speed", as the clips of moves play it
    float curAnimSpeed = 1;             ///< of all clips

    void Reset(AnimGlobalState kind, const Handle<SceneObject>& object);  ///< for another life
    void Deactive();                                                      ///< for good
    void Update();                                                        ///< once in a frame
    /// Starts the first clip. True when that is an appearance, whose end will be reported.
    bool InitAppearState(AnimAppearType type);
    void SwitchState(int stateID);  ///< enters it and reports that
    void SetAnimationSpeed(float speed);

    bool GetBool(std::string_view name) const { return animVars.GetBool(name); }
    int GetInteger(std::string_view name) const { return animVars.GetInteger(name); }
    float GetFloat(std::string_view name) const { return animVars.GetFloat(name); }
    void SetBool(std::string_view name, bool value);
    void SetInteger(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);

    // Clips by name, past the tables. The queued ones start at once, from their beginning.
    void Blend(std::string_view name, float fadeLength);
    void CrossFade(std::string_view name, float fadeLength);
    void CrossFadeQueued(std::string_view name, float fadeLength);
    void Play(std::string_view name, float fadeLength);
    void PlayQueued(std::string_view name, float fadeLength);

    float GetClipTime(int animID) const { return animMap ? animMap->GetClipTime(animID) : 0; }
    float GetStateTime(int stateID) const { return animStates ? animStates->GetStateTime(stateID) : 0; }
    Handle<ClipState> GetCurrentAnimationState() const;  ///< the playing clip of the greatest weight

    List<AnimationMapData>& animData() const { return animMap.value().loaded->animData; }
    const List<AnimationStateData>& stateData() const { return animStates.value().loaded->stateData; }
    const List<AnimationTransitionData>& transData() const { return animTrans.value().loaded->transData; }
    List<int> curListTransID();
    int prevStateID() const { return animVars.prevStateID; }
    int curStateID() const { return animVars.curStateID; }
    void SetCurStateID(int stateID);  ///< enters it silently
    int prevAnimID() const { return AnimOf(prevStateID()); }
    int curAnimID() const { return AnimOf(curStateID()); }
    float curStateTime() const { return animVars.curStateTime; }
    float& curDeltaTime() { return animVars.curDeltaTime; }

private:
    int AnimOf(int stateID) const { return animStates ? animStates->loaded->AnimOf(stateID) : -1; }
    Handle<ClipState> ClipOf(int animID) const;
    void Describe(int stateID, AnimationInfo& info) const;
    void AddClipEvents();
    void AddClips();
    void RemoveClips();
    int AppearState(AnimAppearType type) const;
    void AdvanceTime();
    void StartClip(const AnimationTransitionData& transition);
    void ApplySpeeds();

    AnimationInfo left_, entered_;  ///< at the last change; kept for their memory
};

}  // namespace QProject
