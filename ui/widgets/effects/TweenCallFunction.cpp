/*
 * Reuses the object's tween or adds one, sets its duration, and picks the forward direction before
 * the reset, so the restart already runs forwards.
 */
#include "ui/widgets/effects/TweenCallFunction.h"

#include "engine/object/Describe.h"

namespace QProject {

Handle<TweenCallFunction> TweenCallFunction::Begin(const Handle<SceneObject>& go, float duration) {
    Handle<TweenCallFunction> tween = go->component<TweenCallFunction>();
    if (!tween) tween = go->add<TweenCallFunction>();
    tween->duration = duration;
    tween->playForward();
    tween->reset();
    return tween;
}

DESCRIBE(TweenCallFunction, TweenComponent) {}

}  // namespace QProject
