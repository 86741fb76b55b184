#pragma once

#include "core/Game.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

/// A tween that changes nothing: it takes its time, and then calls `finished`.
class TweenCallFunction : public TweenComponent {
public:
    TweenCallFunction() { property = kNothing; }

    /// Runs the object's own one anew; it gets one if it has none.
    static Handle<TweenCallFunction> Begin(const Handle<SceneObject>& go, float duration);

    SceneObject& cachedTransform() const { return object(); }
    Vector3 position() const { return object().localPosition(); }
    void SetPosition(const Vector3& value) { object().setLocalPosition(value); }

private:
    static constexpr auto kNothing = TweenedProperty(-1);
};

}  // namespace QProject
