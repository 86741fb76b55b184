#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
}

namespace QProject {

/// When a line of light sweeps over something: it moves, rests, and begins again.
struct ShinySweep {
    float moveTime = 1;
    float interval = 1;  ///< rest between two sweeps

    float Phase(float time) const;   ///< seconds since the present sweep began
    float Share(float phase) const;  ///< of the way, 0 to 1; 1 while it rests
};

/// Lets a line of light sweep over a widget. Those with the same times move together.
class ShinyLineEffect : public Component {
public:
    // Set in the template.
    Handle<Box> _line;
    Vector3 _startAnchorPos, _endAnchorPos;  ///< x and y count
    float _delayStart = 0;
    float _moveTime = 1;
    float _interval = 1;

    void frame() override;
};

/// The same for a thing in the scene. It begins a fresh sweep whenever it is shown.
class ShinyLineEffect3D : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _line;
    Vector3 _startlocalPosition, _endlocalPosition;
    float _delayStart = 0;
    float _moveTime = 1;
    float _interval = 1;

    void enabled() override;
    void frame() override;

private:
    bool isStart = false;  ///< was just shown
    float timeOffset = 0;
};

}  // namespace QProject
