#include "zombies/body/RovivuHieghtController.h"

#include "engine/object/Describe.h"

namespace QProject {

using namespace engine;

/// Told in every physics step: a move that is under way goes on.
void RovivuHieghtController::ObjStay(float heightPlus) {
    const bool isOnItsWay = _move.isActive() && _goal == heightPlus;
    if (!isOnItsWay && object().position().y != heightPlus) MoveTo(heightPlus);
}

void RovivuHieghtController::MoveTo(float height) {
    constexpr float kTime = 0.3f;
    _move.stop();
    _goal = height;
    _move = tweenPosition(object(), {kSame, height, kSame}, kTime).ease(Easing::Linear);
}

DESCRIBE(RovivuHieghtController, Component) {}

}  // namespace QProject
