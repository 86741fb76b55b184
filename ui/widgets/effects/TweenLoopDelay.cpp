/*
 * Each end of the tween flips the direction, waits, rewinds and plays, which leads to the next
 * end. Starting from false, the first replay goes forwards.
 */
#include "ui/widgets/effects/TweenLoopDelay.h"

#include "engine/object/Describe.h"

namespace QProject {

void TweenLoopDelay::TweenDone() {
    isRevert = !isRevert;
    start(Replay());
}

Routine TweenLoopDelay::Replay() {
    co_await seconds(tween->delay);
    tween->reset();
    if (isRevert) {
        tween->playForward();
    } else {
        tween->playBackward();
    }
}

DESCRIBE(TweenLoopDelay, Component) {
    FIELDS(tween, isRevert);
    OPERATIONS(TweenDone);
}

}  // namespace QProject
