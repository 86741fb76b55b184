#pragma once

#include <optional>

#include "engine/math/Curve.h"
#include "engine/math/Vector4.h"
#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"

namespace engine {

/// What a tween component changes; the place is that in the parent.
enum class TweenedProperty : std::int32_t { Position, Rotation, Scale, Alpha, Color, Width };

enum class TweenStyle : std::int32_t { Once, Loop, BackAndForth };

/// A tween that stands in a template. It runs while it is enabled and its object is active, and goes on from
/// where it stood. At the end of a run it writes the end value, disables itself and calls `finished`.
class TweenComponent : public Component {
public:
    TweenedProperty property = TweenedProperty::Position;
    Vector4 from, to;  ///< as many numbers as the property has, from x on
    float duration = 1;
    float delay = 0;
    Curve curve = Curve::linear(0, 0, 1, 1);
    TweenStyle style = TweenStyle::Once;
    int group = 0;          ///< those of one number can be played together
    bool isScaled = false;  ///< follows the time scale
    BoundEvent<> finished;  ///< holds equal handlers once

    TweenComponent() { finished.holdsOnce = true; }

    void reset();  ///< writes the start value of the present direction; the delay counts again
    // These go on from where it stands.
    void playForward() { play(true); }
    void playBackward() { play(false); }
    void turnRound() { isForward_ = !isForward_; }

    void enabled() override;
    void frame() override;

private:
    void play(bool forward);
    void write();

    bool isForward_ = true;
    float progress_ = 0;  ///< from 0 at `from` to 1 at `to`
    float waited_ = 0;    ///< of the delay
    int enabledIn_ = 0;   ///< number of the frame
};

/// The object's component for that property, added when there is none.
Handle<TweenComponent> tweenComponent(SceneObject& object, TweenedProperty property);

/// Resets and plays all tween components of an object and everything below, or those of one group. Answers
/// how long the longest takes, delay included.
float playTweens(const SceneObject& root, std::optional<int> group = {},
                 Include include = Include::ActiveOnly);

}  // namespace engine
