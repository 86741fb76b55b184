#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

/// What a prop does in a scripted cut-scene.
class CutSceneObjAction : public Component {
public:
    Handle<SceneObject> Obj;
    bool isStoreOriginal = true;  ///< it is put back afterwards
    float StartTime = 0;          ///< seconds after the start

    void Action();  ///< the cut-scene begins
    virtual void Done() {}

protected:
    virtual void Act() {}

private:
    Routine ActionByTime(float time);
};

/// It turns: a gate swings open.
class CutSceneObjActionRotate : public CutSceneObjAction {
public:
    Vector3 from, to;  ///< in degrees
    float duration = 0;
    TweenStyle style = TweenStyle::Once;

    void PlayTweenRotate();
    void Done() override;

private:
    void Act() override { PlayTweenRotate(); }

    std::optional<Vector3> OriginalRotation;  ///< none before it has turned
    Handle<TweenComponent> rotate;
};

/// It bursts.
class CutSceneWindowBreak : public CutSceneObjAction {
public:
    Handle<SceneObject> BrokenEffect;
    Handle<SceneObject> EffectDir;  ///< turned as the shards fly

    void WindowBroken();
    void Done() override;

private:
    void Act() override { WindowBroken(); }
};

}  // namespace QProject
