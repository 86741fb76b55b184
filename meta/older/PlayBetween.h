#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

/// Runs a tween of a template anew, between other values than it has there.
inline void PlayBetween(const Handle<TweenComponent>& tween, const Vector3& from, const Vector3& to) {
    tween->from = {from.x, from.y, from.z, 0};
    tween->to = {to.x, to.y, to.z, 0};
    tween->reset();
    tween->setEnabled(true);
    tween->playForward();
}

}  // namespace QProject
