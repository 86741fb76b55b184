#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

/// Plays a tween again after its own delay, forwards and backwards in turn.
class TweenLoopDelay : public Component {
public:
    Handle<TweenComponent> tween;
    bool isRevert = false;  ///< the latest replay goes forwards

    void TweenDone();  ///< the template binds it to the tween's `finished`

private:
    Routine Replay();
};

}  // namespace QProject
