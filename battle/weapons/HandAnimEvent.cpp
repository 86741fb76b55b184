#include "battle/weapons/HandAnimEvent.h"

#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"

namespace QProject {

void HandAnimEvent::EndHandAnimationEvt(int animIdx) {
    if (gun) gun->EndHandAnimationEvt(animIdx);
}

void HandAnimEvent::EnableShoting() {
    if (gun) gun->EnableShoting();
}

DESCRIBE(HandAnimEvent, Component) {
    FIELDS(gun);
    OPERATIONS(EndHandAnimationEvt, EnableShoting);
}

}  // namespace QProject
