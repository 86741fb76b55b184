#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Graphic;
}

namespace QProject {

/// Changes the colour of the graphic beside it, anew each time the object is shown.
class TweenColorHelper : public Component {
public:
    // Set in the template.
    Color from, to;
    Easing ease = Easing::OutQuad;
    float time = 1;
    bool hasLoop = false;
    int loop = -1;  ///< passes; -1: without end
    Loop loopType = Loop::Restart;

    void created() override;
    void enabled() override;
    void disabled() override;

private:
    Handle<Graphic> graphic;
};

}  // namespace QProject
