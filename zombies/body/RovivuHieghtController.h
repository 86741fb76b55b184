#pragma once

#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// Lifts a zombie onto steps and ramps that the navigation mesh doesn't know. Heights are those of the scene.
class RovivuHieghtController : public engine::Component {
public:
    void ObjEnter(float heightPlus) { MoveTo(heightPlus); }
    void ObjStay(float heightPlus);
    void ObjExit() { MoveTo(0); }

private:
    void MoveTo(float height);

    engine::Tween _move;
    float _goal = 0;
};

}  // namespace QProject
