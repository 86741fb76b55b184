#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// A light that runs along the upper and the right edge of a card, goes out for a while and starts again.
class OutlineLight : public Component {
public:
    // Corners of its way, set in the template.
    Vector3 tweenpos1, tweenpos2, tweenpos3;

    void enabled() override { start(Run()); }

private:
    Routine Run();
    Tween MoveOutline(const Vector3& from, const Vector3& to);
    void SetLit(bool isLit);
};

}  // namespace QProject
