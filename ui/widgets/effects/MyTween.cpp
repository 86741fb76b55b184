/*
 * Runs a value from start to end over time: frame() counts the delay down, then the pass up, turns
 * the elapsed share into a weight through the curve, and hands it to the subclass's Apply(). Arm()
 * sets the state for both creation and restart.
 */
#include "ui/widgets/effects/MyTween.h"

#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

void MyTween::Arm() {
    alpha = true;
    counter = Delay > 0 ? Delay : 0;
    myState = Delay > 0 ? MyState::Delay : MyState::Playing;
}

void MyTween::ResetToBeginning() {
    Apply(0);
    Arm();
}

// Runs before the weight is worked out. Once leaves counter at or past Duration, so the end value
// is still shown; PingPong goes to 0 with the direction flipped, which is that same end.
void MyTween::EndPass() {
    if (playType == PlayType::Once) {
        myState = MyState::None;
        return;
    }
    if (playType == PlayType::PingPong) alpha = !alpha;
    counter = 0;
}

void MyTween::frame() {
    const float time = IgnoreTimeScale ? clock().realDeltaTime() : clock().deltaTime();
    if (myState == MyState::Delay) {
        counter -= time;
        if (counter > 0) return;
        myState = MyState::Playing;
        counter = 0;
    } else if (myState == MyState::Playing) {
        counter += time;
        if (counter >= Duration) EndPass();
        // A Duration of 0 counts as a finished pass.
        const float share = Duration > 0 ? counter / Duration : 1;
        Apply(clamp01(animationCurve.evaluate(alpha ? share : 1 - share)));
    }
}

void MyTweenColor::Apply(float weight) {
    const auto between = [weight](float from, float to) { return from + (to - from) * weight; };
    Graphic->color = {between(From.r, To.r), between(From.g, To.g), between(From.b, To.b),
                      between(From.a, To.a)};
}

void MyTweenScale::SkipDelay() {
    // The change to Playing is left to the next frame().
    if (myState == MyState::Delay) counter = 0;
}

using MyTweenPlayType = MyTween::PlayType;
DESCRIBE_ENUM(MyTweenPlayType, Once, Loop, PingPong);

DESCRIBE(MyTween, Component) {
    FIELDS(playType, animationCurve, Duration, Delay, IgnoreTimeScale);
    OPERATIONS(ResetToBeginning);
}
DESCRIBE(MyTweenAnchoredPosition, MyTween) {
    FIELDS(Rect, From, To);
}
DESCRIBE(MyTweenColor, MyTween) {
    FIELDS(Graphic, From, To);
}
DESCRIBE(MyTweenScale, MyTween) {
    FIELDS(From, To);
    OPERATIONS(SkipDelay);
}

}  // namespace QProject
