#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// What is inside of an older popup: it grows when that opens, and shrinks when it closes.
class GrowingContent {
public:
    void Open(const Handle<SceneObject>& content) {
        Start(content, 0, 1);
        isClosing = false;
        content->setActive(true);
    }
    /// `closed` runs at the end. Closing again meanwhile changes nothing.
    void Close(const Handle<SceneObject>& content, std::function<void()> closed) {
        if (isClosing || !content->isActive()) return;
        Start(content, 1, 0);
        isClosing = true;
        tween.onComplete([this, content, closed = std::move(closed)] {
            content->setActive(false);
            isClosing = false;
            if (closed) closed();
        });
    }
    bool IsClosing() const { return isClosing; }

private:
    void Start(const Handle<SceneObject>& content, float from, float to) {
        constexpr float kSeconds = 0.25f;
        tween.stop();
        tween = tweenScale(content, to, kSeconds).from(Vector3::one() * from).ease(Easing::Linear).realTime();
    }

    Tween tween;
    bool isClosing = false;
};

}  // namespace QProject
