#pragma once

#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "engine/object/Component.h"

namespace engine {
class AnimationClip;
}  // namespace engine

namespace QProject {

class QRoute;

/// One step of a scripted cut-scene.
class CutSceneElemBase : public Component {
public:
    bool UseBlackScene = true;  ///< changes nothing that is seen
    float EndSceneDelay = 0;    ///< seconds from its end to the next step
};

/// The camera moves and turns from one point to another.
class CutSceneElemSimple : public CutSceneElemBase {
public:
    Handle<SceneObject> From, To;
    float MoveSpeed = 1, RotSpeed = 30;  ///< metres and degrees a second
    float MoveDelay = 0, RotateDelay = 0;
    Vector3 ForceRotate;  ///< what isn't 0 replaces that angle at the end
};

/// The camera rides along a route.
class CutSceneElemRoute : public CutSceneElemBase {
public:
    Handle<QRoute> Route;
    float Speed = 0;
    bool Rotate = true, AutoBrake = false;
    float DelayBlack = 0;
};

/// Waits as long as a clip lasts, which the scene plays.
class CutSceneElemRouteAnim : public CutSceneElemBase {
public:
    Handle<AnimationClip> Anim;
    std::string Name;
};

/// A scripted cut-scene: its steps in their order.
class CutSceneItem : public Component {
public:
    List<Handle<CutSceneElemBase>> Elements;
};

/// A sound of a scripted cut-scene.
class CutSceneSound : public Component {
public:
    int soundid = 0;
    float time = 0;  ///< seconds after the start
};

}  // namespace QProject
