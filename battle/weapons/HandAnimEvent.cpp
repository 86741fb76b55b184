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

void HandAnimEvent::OverideAnimation(HandEquipPos part, const Vector3& localPosition) {
    overrideAnimDic.set(part, localPosition);
}

void HandAnimEvent::late() {
    for (const auto& [part, place] : overrideAnimDic) {
        const int index = int(part);
        if (index < equipPos.size() && equipPos[index]) equipPos[index]->setLocalPosition(place);
    }
}

DESCRIBE(HandAnimEvent, Component) {
    FIELDS(gun, equipPos);
    OPERATIONS(EndHandAnimationEvt, EnableShoting);
}

}  // namespace QProject
