#pragma once

#include <functional>

#include "engine/math/Vector2.h"

namespace QProject {
using namespace engine;

/// A stick that the player moves with a finger, wherever it touches down on the half of the screen that aims.
class TouchHandler {
public:
    /// The way of the finger from the stick's centre, in pixels, and whether it turned counter-clockwise.
    using AnalogPressHandler = std::function<void(const Vector2& offset, bool isCounterClockwise)>;

    explicit TouchHandler(AnalogPressHandler handler);

    void HandleInput();  ///< to be called every frame

private:
    bool GetTouchInput();

    AnalogPressHandler analogPress;
    float _dpcm;              ///< pixels per centimetre
    Vector2 _firstPressPos;   ///< the stick's centre
    Vector2 _secondPressPos;  ///< the finger
    Vector2 _previousSecondPressPos;
    int _touchId = -1;
};

}  // namespace QProject
