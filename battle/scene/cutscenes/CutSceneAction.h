#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AnimationClip;
class SoundClip;
}  // namespace engine

namespace QProject {

class CutSceneAction;
class QRoute;

/// A zombie that acts in a cut-scene. Its own animator or the timeline moves it.
class RovivuCutscene : public Component {
public:
    Handle<CutSceneAction> action;  ///< its role

    /// One actor for each role, at the battle's hidden place.
    static List<Handle<RovivuCutscene>> Cast(const List<Handle<CutSceneAction>>& roles);
    void Init(const Handle<CutSceneAction>& role) { action = role; }
    void Action() {}  ///< the cut-scene begins
};

/// The role of a zombie in a cut-scene. Only who may play it counts; the rest describes it.
class CutSceneAction : public Component {
public:
    enum class eMoveType : std::int32_t { None = 0, MoveOnPath = 1 };
    enum class eActionType : std::int32_t { None = 0, Poison = 1, Attack = 2, AttackWindow = 3 };

    List<Handle<SceneObject>> RovivuCutscene;  ///< templates
    Handle<QRoute> Route;
    float Speed = 0;
    bool isLoopAnim = false;
    eMoveType MoveType = eMoveType::None;
    eActionType ActionType = eActionType::None;
    float StartActionTime = 0, StartTime = 0, EndTime = 0;
    Handle<SceneObject> ActionObject, ForceDir;
    Handle<AnimationClip> Anim, Idle;
    List<Handle<SoundClip>> Sounds;
    List<float> SoundTiming;
};

}  // namespace QProject
