#include "tools/review/DemoBranch.h"

#include "battle/effects/vines/MyBranch2.h"
#include "engine/object/Describe.h"
#include "engine/path/Path.h"

namespace QProject {

/// The first time they are built, along the path that each brings.
void DemoBranch::StartMove() {
    constexpr float kReach = 2;
    for (int i = 0; i < branchs.size(); ++i) {
        const Vector3 middle = branchs[i]->object().position(), side = branchs[i]->object().right() * kReach;
        branchs[i]->Init(i, 0, 1, branchs[i]->object().componentBelow<Path>(), middle - side, middle + side);
        branchs[i]->BeginMove(1);
    }
}

void DemoBranch::StopMove() {
    for (const Handle<MyBranch2>& vine : branchs) {
        vine->CancelMove();
        if (vine->branch) vine->branch->startAnimate = true;
    }
}

DESCRIBE(DemoBranch, Component) {
    FIELDS(branchs);
    OPERATIONS(StartMove, StopMove);
}

}  // namespace QProject
